// content [build]                      compiles content/ into build/content, only what changed
//   --source DIR --out DIR             other folders

#include <cstdio>
#include <exception>

#include "tools/content/build.h"

// Reads the folders and the command from the arguments and runs the build, which is also the
// default. The last word that is no option wins as the command, and an option without its folder
// counts as such a word. Unknown commands and exceptions end with 1.
int main(int count, char** words) {
    content::Folders folders;
    std::string command = "build";
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (word == "--source" && i + 1 < count)
            folders.source = words[++i];
        else if (word == "--out" && i + 1 < count)
            folders.out = words[++i];
        else
            command = word;
    }
    try {
        if (command == "build") {
            content::Build(folders);
            return 0;
        }
        std::fprintf(stderr, "content: no command %s\n", command.c_str());
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "content: %s\n", fault.what());
    }
    return 1;
}
