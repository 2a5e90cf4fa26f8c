/*
 * Makes the skeleton components known by name and gives assets a loader for rigs. A name without a
 * file in the `rigs` folder gives null silently; a file that cannot be read gives null and an
 * entry in the log.
 */
#include "engine/skeleton/types.h"

#include "engine/core/componenttype.h"
#include "engine/core/log.h"
#include "engine/render/pages.h"
#include "engine/skeleton/bonefollower.h"
#include "engine/skeleton/rigfile.h"
#include "engine/skeleton/skeletonanimation.h"
#include "engine/skeleton/skeletonrenderer.h"

namespace engine {

static Asset* LoadRig(std::string_view name) {
    std::filesystem::path file = Pages::Folder() / "rigs" / (std::string(name) + ".rig");
    if (!std::filesystem::exists(file)) return nullptr;
    try {
        // Gives up ownership: nothing here deletes the rig afterwards.
        return ReadRig(file).release();
    } catch (const std::exception& fault) {
        LogError(fault.what());
        return nullptr;
    }
}

void AddSkeletonTypes() {
    Assets::AddLoader(Rig::kKind, LoadRig);
    Add<SkeletonAnimation>("SkeletonAnimation");
    Add<SkeletonRenderer>("SkeletonRenderer");
    Add<SkeletonPart>("SkeletonPart");
    Add<BoneFollower>("BoneFollower");
    Add<UtilityBone>("UtilityBone");
    Add<EyeConstraint>("EyeConstraint");
}

}  // namespace engine
