// content [build]                                  compiles content/ into build/content, only what changed
// content list pets/dog                            animations with length and events, skins and bones
// content strip pets/dog adult00idle4 adult00run   draws animations as film strips
//     --skin dalmatianChild --frames 8 --across 4 --from 0.5 --to 1 --scale 1 --box LEFT RIGHT UP DOWN -o strip.png
// content check                                    everything that scenes, prefabs and data name exists
// content show room/Xylophone                      a prefab or a scene's object, with the file that wrote each value
// content match2 ...                               boards and levels of match-two: tools/inspect/match2.h
//
// --source DIR and --out DIR name other folders.

#include <unistd.h>

#include <cstdio>
#include <exception>
#include <filesystem>
#include <functional>
#include <map>
#include <stdexcept>

#include "tools/content/build.h"
#include "tools/content/strip.h"

namespace {

// What needs to know the game's components is a program of its own, so that this one is built without them. An older
// one than the game would take new components for faults.
[[noreturn]] void Inspect(char** words) {
    namespace fs = std::filesystem;
    const fs::path folder = fs::read_symlink("/proc/self/exe").parent_path(), program = folder / "inspect";
    std::error_code missing;
    if (fs::last_write_time(program, missing) > fs::last_write_time(folder / "../libgame_code.a", missing))
        execv(program.c_str(), words);
    throw std::runtime_error("build " + program.string() + " first");
}

void Run(int count, char** words) {
    const std::string_view task = count > 1 ? words[1] : "";
    content::Folders folders;
    if (task == "check" || task == "show" || task == "match2") {
        content::Build(folders);  // what is asked about may have been written a moment ago
        Inspect(words);
    }
    content::Strip strip;
    std::vector<std::string> names;
    int at = 1;
    auto next = [&]() -> std::string {
        if (++at >= count) throw std::runtime_error(std::string("nothing after ") + words[at - 1]);
        return words[at];
    };
    const std::map<std::string, std::function<void()>> options{
        {"--source", [&] { folders.source = next(); }},
        {"--out", [&] { folders.out = next(); }},
        {"--skin", [&] { strip.skin = next(); }},
        {"--frames", [&] { strip.frames = std::stoi(next()); }},
        {"--across", [&] { strip.across = std::stoi(next()); }},
        {"--from", [&] { strip.from = std::stod(next()); }},
        {"--to", [&] { strip.to = std::stod(next()); }},
        {"--scale", [&] { strip.scale = std::stod(next()); }},
        {"--box",
         [&] {
             for (double* side : {&strip.left, &strip.right, &strip.up, &strip.down}) *side = std::stod(next());
         }},
        {"-o", [&] { strip.picture = next(); }},
    };
    for (; at < count; ++at) {
        if (auto option = options.find(words[at]); option != options.end())
            option->second();
        else
            names.emplace_back(words[at]);
    }
    if (names.empty() || names[0] == "build") return content::Build(folders);
    if (names[0] == "list" && names.size() == 2) return content::ListRig(folders.out, names[1]);
    if (names[0] != "strip" || names.size() < 2) throw std::runtime_error("see the top of tools/content.cpp");
    strip.rig = names[1];
    strip.animations.assign(names.begin() + 2, names.end());
    content::DrawStrip(folders.out, strip);
}

}  // namespace

int main(int count, char** words) {
    try {
        Run(count, words);
        return 0;
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "content: %s\n", fault.what());
        return 1;
    }
}
