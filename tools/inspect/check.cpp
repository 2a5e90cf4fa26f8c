/*
 * Finds names in the content that lead nowhere. What goes wrong while rigs, data, prefabs and
 * scenes are loaded is read back from the error log, and the checks of fields and sound events
 * write their finds to the same log, so one step can gather both and drop what the list of open
 * names excuses. Scenes are entered only when that first pass has found nothing. Faults of the
 * match-two levels and open names that exist by now are added last, and their sum is returned.
 */
#include "tools/inspect/check.h"

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <limits>
#include <set>

#include "engine/audio/audioclip.h"
#include "engine/core/log.h"
#include "engine/core/world.h"
#include "engine/data/authored.h"
#include "engine/data/dataasset.h"
#include "engine/data/files.h"
#include "engine/data/prefab.h"
#include "engine/render/sprite.h"
#include "engine/skeleton/rig.h"
#include "engine/skeleton/skeletonanimation.h"
#include "tools/inspect/enter.h"
#include "tools/inspect/match2.h"
#include "tools/inspect/texts.h"

using namespace engine;

namespace inspect {

namespace {

namespace fs = std::filesystem;

struct OpenName {
    std::string kind, name;
};

// Kind and name are two words parted by white space, so neither can hold a space. A list that
// can't be opened gives no names, and then nothing is excused.
std::vector<OpenName> ReadOpenNames(const fs::path& list) {
    std::vector<OpenName> names;
    std::ifstream file(list);
    for (OpenName open; file >> open.kind >> open.name;) names.push_back(open);
    return names;
}

// The quotes are part of the search: the open name bark excuses an error that says "bark", but not
// one that says "bark-01". The kind isn't compared, and a message that doesn't quote the name is
// kept.
std::vector<std::string> FaultsLogged(const std::vector<OpenName>& openNames) {
    std::vector<std::string> errors = TakeLoggedErrors();
    std::erase_if(errors, [&](const std::string& error) {
        return std::any_of(openNames.begin(), openNames.end(),
                           [&](const OpenName& open) { return error.find("\"" + open.name + "\"") != error.npos; });
    });
    return errors;
}

// A kind other than these four throws, which ends Check before it prints its sum.
bool Exists(const OpenName& open) {
    if (open.kind == Sprite::kKind) return Assets::Exists<Sprite>(open.name);
    if (open.kind == AudioClip::kKind) return Assets::Exists<AudioClip>(open.name);
    if (open.kind == Rig::kKind) return Assets::Exists<Rig>(open.name);
    if (open.kind == Prefab::kKind) return Assets::Exists<Prefab>(open.name);
    throw std::runtime_error("open names: there is no kind \"" + open.kind + "\"");
}

// A sound's name or that of a group, "bark" for "bark-01" and its like
bool IsHeard(const std::string& sound) {
    return Assets::Exists<AudioClip>(sound) || Assets::Exists<AudioClip>(sound + "-01");
}

// Texts have no type that says what they name; the names of their fields do.
bool EndsWith(const std::string& field, std::initializer_list<std::string_view> endings) {
    return std::any_of(endings.begin(), endings.end(),
                       [&](std::string_view ending) { return field.ends_with(ending); });
}
bool NamesSound(const std::string& field) {
    return EndsWith(field, {"sound", "Sound", "Sounds", "soundName", "SoundName"});
}
bool NamesAnimation(const std::string& field) {
    // Case counts, so the first letter is left out to match both "animation" and "idleAnimation".
    return EndsWith(field, {"Anim", "animName", "AnimName", "nimation", "nimationName"});
}

void CheckComponent(Component& component, const std::string& where) {
    const auto* skeleton = component.Get<SkeletonAnimation>();
    // Without a rig there is nothing to look animations and skins up in; then only sounds are
    // checked.
    const Rig* rig = skeleton ? skeleton->rig.Get() : nullptr;
    const auto report = [&](const std::string& field, const char* kind, const std::string& name) {
        LogError(Format("{}{}: {}: {}: there is no {} named \"{}\"", where, component.object().Path(),
                        component.Type().name, field, kind, name));
    };
    // The loop is bound to a member of the temporary, which keeps the whole Texts alive until the
    // loop ends.
    for (const auto& [field, text] : Texts(component).all) {
        if (text.empty()) continue;
        if (NamesSound(field) && !IsHeard(text)) report(field, "sound", text);
        // "idle" also passes when the rig has only "idle1".
        if (rig && NamesAnimation(field) && !rig->FindClip(text) && !rig->FindClip(text + "1"))
            report(field, "animation", text);
        if (rig && field == "initialSkin" && !rig->FindSkin(text)) report(field, "skin", text);
    }
}

void CheckTexts(GameObject& top, const std::string& where) {
    for (Component* component : top.GetAllInChildren<Component>(true)) CheckComponent(*component, where);
    // The caller's object is used up here and must not be touched afterwards.
    top.DestroyNow();
}

// The prefix belongs to the sound's name: the event "SN-bark" needs a sound "SN-bark" or
// "SN-bark-01".
void CheckSounds(const Rig& rig) {
    for (const RigAnimation& animation : rig.animations)
        for (const EventKey& event : animation.events)
            if (event.name.starts_with("SN-") && !IsHeard(event.name))
                LogOnce(LogLevel::Error, Format("rigs/{}: there is no sound named \"{}\"", rig.name, event.name));
}

void ReadEverything() {
    for (const std::string& name : NamesIn(ShippedFolder() / "rigs"))
        if (const Ref<Rig> rig = Assets::Load<Rig>(name)) CheckSounds(*rig);
    // The result is dropped, as only the errors logged on the way matter.
    for (const std::string& name : NamesIn(ShippedFolder() / "data")) Assets::Load<DataAsset>(name);
    for (const std::string& name : NamesIn(ShippedFolder() / "prefabs")) {
        const Ref<Prefab> prefab = Assets::Load<Prefab>(name);
        if (prefab) CheckTexts(prefab->Instantiate(&World::Workshop()), "prefabs/" + name + ".json: ");
    }
    for (const std::string& name : FoldersIn(ShippedFolder() / "scenes")) {
        GameObject& scene = GameObject::Create(name, &World::Workshop());
        OpenSceneFolder(name)->Advance(scene, std::numeric_limits<double>::infinity());
        CheckTexts(scene, "scenes: ");
    }
}

}  // namespace

// Folders below stay in the name and only the last extension goes: "room/Boombox.json" becomes
// "room/Boombox".
std::vector<std::string> NamesIn(const fs::path& folder) {
    std::vector<std::string> names;
    for (const auto& entry : fs::recursive_directory_iterator(folder))
        if (entry.is_regular_file()) names.push_back(fs::relative(entry.path(), folder).replace_extension().string());
    // Directories are read in no set order; sorting gives the same order of loading and messages
    // on each run.
    std::sort(names.begin(), names.end());
    return names;
}

std::vector<std::string> FoldersIn(const fs::path& folder) {
    std::vector<std::string> names;
    // Entries aren't tested, so the folder must hold nothing but folders.
    for (const auto& entry : fs::directory_iterator(folder)) names.push_back(entry.path().filename());
    std::sort(names.begin(), names.end());
    return names;
}

int Check(const fs::path& list) {
    const std::vector<OpenName> openNames = ReadOpenNames(list);
    ReadEverything();
    std::vector<std::string> faults = FaultsLogged(openNames);
    if (faults.empty()) {  // scenes with faults are not fit to be played
        EnterEveryScene();
        faults = FaultsLogged(openNames);
    }
    // These don't pass through FaultsLogged, so open names can't excuse them.
    for (const std::string& fault : FaultsOfMatch2Levels()) faults.push_back(fault);
    for (const OpenName& open : openNames)
        if (Exists(open)) faults.push_back(open.name + " exists now: take it out of " + list.string());
    for (const std::string& fault : faults) std::printf("%s\n", fault.c_str());  // once more, below all that was logged
    std::printf("content: %zu faults in scenes, prefabs and data\n", faults.size());
    return static_cast<int>(faults.size());
}

}  // namespace inspect
