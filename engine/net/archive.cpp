/*
 * Packs folders into zip archives and unpacks archives through libzip. Unpacking from a file and
 * from memory differ only in how the archive is opened; both then share one loop, which checks
 * where an entry would land before it writes anything for it. One byte budget runs through all
 * entries of a call. Handles are held by owning pointers, so a throw on the way still closes them.
 */
#include "engine/net/archive.h"

#include <zip.h>

#include <array>
#include <fstream>
#include <memory>
#include <stdexcept>
#include <vector>

namespace engine {

namespace fs = std::filesystem;

namespace {

// Dropping an archive this way writes none of its changes, so a packing that throws midway leaves
// no half-made archive.
struct Discard {
    void operator()(zip_t* archive) const { zip_discard(archive); }
    void operator()(zip_file_t* file) const { zip_fclose(file); }
};
using Archive = std::unique_ptr<zip_t, Discard>;

[[noreturn]] void Fail(const std::string& what, const std::string& why) {
    throw std::runtime_error(what + ": " + why);
}

std::string Text(int code) {
    zip_error_t error;
    zip_error_init_with_code(&error, code);
    std::string text = zip_error_strerror(&error);
    zip_error_fini(&error);
    return text;
}

// Where the entry goes. The destination is absolute and tidy.
fs::path TargetOf(const std::string& name, const fs::path& destination) {
    // The ".." parts are resolved before the comparison: below /data/x, "a/../b" becomes /data/x/b
    // and passes, while "../y" becomes /data/y, which is "../y" from the folder and is refused.
    const fs::path target = (destination / name).lexically_normal();
    const fs::path inside = target.lexically_relative(destination);
    if (fs::path(name).is_absolute() || inside.empty() || *inside.begin() == "..")
        Fail(name, "the entry leads out of the folder");
    return target;
}

// `room` is what all entries together may still fill: a small archive can hold more than any disk.
void ExtractFile(zip_t* archive, const zip_stat_t& entry, const fs::path& target, bool overwrite, std::int64_t& room) {
    if (!overwrite && fs::exists(fs::symlink_status(target))) Fail(target.string(), "the file exists already");
    fs::create_directories(target.parent_path());
    const std::unique_ptr<zip_file_t, Discard> source(zip_fopen_index(archive, entry.index, 0));
    if (!source) Fail(entry.name, zip_strerror(archive));
    std::ofstream file(target, std::ios::binary | std::ios::trunc);
    std::array<char, 65536> part;
    zip_int64_t read = 0;
    while ((read = zip_fread(source.get(), part.data(), part.size())) > 0) {
        // Counts what is really unpacked, not the size that the entry claims. With room for
        // 100000, a first part of 65536 leaves 34464, and a second one throws before it is
        // written.
        if ((room -= read) < 0) Fail(entry.name, "the archive holds more than it may");
        file.write(part.data(), read);
    }
    // Closing flushes the last bytes, so it comes before the check, and before the time is set,
    // which a later write would change.
    file.close();
    if (read < 0 || !file) Fail(target.string(), read < 0 ? "the archive is damaged" : "cannot be written");
    std::error_code ignored;
    fs::last_write_time(
        target, fs::file_time_type::clock::from_sys(std::chrono::system_clock::from_time_t(entry.mtime)), ignored);
}

void Extract(zip_t* archive, const fs::path& folder, bool overwrite, std::int64_t room) {
    fs::create_directories(folder);
    const fs::path destination = fs::canonical(folder);
    for (zip_int64_t i = 0; i < zip_get_num_entries(archive, 0); ++i) {
        zip_stat_t entry;
        if (zip_stat_index(archive, static_cast<zip_uint64_t>(i), 0, &entry)) Fail("archive", zip_strerror(archive));
        const std::string name = entry.name;
        const fs::path target = TargetOf(name, destination);
        if (name.ends_with('/'))
            fs::create_directories(target);
        else
            ExtractFile(archive, entry, target, overwrite, room);
    }
}

}  // namespace

void CreateArchive(const fs::path& folder, const fs::path& path, int level, bool includeBaseFolder) {
    if (!fs::is_directory(folder)) Fail(folder.string(), "there is no such folder");
    int code = 0;
    Archive archive(zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &code));
    if (!archive) Fail(path.string(), Text(code));
    const fs::path base = includeBaseFolder ? fs::canonical(folder).filename() : fs::path();
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(folder)) {
        const std::string name = (base / entry.path().lexically_relative(folder)).generic_string();
        if (entry.is_directory()) {
            zip_dir_add(archive.get(), name.c_str(), ZIP_FL_ENC_UTF_8);
            continue;
        }
        if (!entry.is_regular_file()) continue;
        // The file is read only in zip_close, so it must stay in place until then.
        zip_source_t* source = zip_source_file(archive.get(), entry.path().c_str(), 0, -1);
        const zip_int64_t index = zip_file_add(archive.get(), name.c_str(), source, ZIP_FL_ENC_UTF_8);
        // The archive owns the source only once it was added.
        if (index < 0) {
            zip_source_free(source);
            Fail(entry.path().string(), zip_strerror(archive.get()));
        }
        zip_set_file_compression(archive.get(), static_cast<zip_uint64_t>(index), level ? ZIP_CM_DEFLATE : ZIP_CM_STORE,
                                 static_cast<zip_uint32_t>(level));
    }
    // When this fails the archive stays open and the pointer discards it; after success it is
    // freed already and must be let go.
    if (zip_close(archive.get())) Fail(path.string(), zip_strerror(archive.get()));
    (void)archive.release();  // closed
}

void ExtractArchive(const fs::path& path, const fs::path& destination, bool overwrite, std::int64_t mostBytes) {
    int code = 0;
    const Archive archive(zip_open(path.c_str(), ZIP_RDONLY, &code));
    if (!archive) Fail(path.string(), Text(code));
    Extract(archive.get(), destination, overwrite, mostBytes);
}

void ExtractArchiveData(std::string_view data, const fs::path& destination, bool overwrite, std::int64_t mostBytes) {
    zip_error_t error;
    zip_error_init(&error);
    // The bytes are not copied: they must last until the archive is closed, which is before this
    // returns.
    zip_source_t* source = zip_source_buffer_create(data.data(), data.size(), 0, &error);
    const Archive archive(source ? zip_open_from_source(source, ZIP_RDONLY, &error) : nullptr);
    if (!archive) {
        const std::string why = zip_error_strerror(&error);
        // An archive that opened would own the source; here it is still ours.
        zip_source_free(source);
        Fail("archive", why);
    }
    Extract(archive.get(), destination, overwrite, mostBytes);
}

}  // namespace engine
