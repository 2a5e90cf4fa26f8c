/*
 * Lists the registered objects and resets them, the last one first.
 */
#include "engine/core/appstatic.h"

#include <vector>

namespace engine {

namespace {

std::vector<AppStaticBase*>& InUse() {
    // Never deleted, so it can still be used while other statics are destroyed at exit.
    static std::vector<AppStaticBase*>& list = *new std::vector<AppStaticBase*>;
    return list;
}

}  // namespace

void AppStaticBase::Register() {
    InUse().push_back(this);
}

void AppStaticBase::ResetAll() {
    while (!InUse().empty()) {  // resetting one may use another
        AppStaticBase* last = InUse().back();
        InUse().pop_back();
        last->Reset();
    }
}

}  // namespace engine
