#pragma once

#include <vector>

#include "framework/boot/project_context.h"
#include "framework/loop/hooks.h"

namespace framework {

// Lets an object fetch what it needs, and find `dependencies` ahead of everything else.
inline void ApplyResolving(IApplyResolving& target, const std::vector<Dependency>& dependencies) {
    ProjectContext::data.SetTemporary(DependencyContainer(dependencies));
    target.ApplyResolving();
}

}
