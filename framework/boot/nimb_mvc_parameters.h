#pragma once

#include "engine/data/resources.h"
#include "framework/dependencies/dependency.h"

namespace framework {

// The framework's own settings. Nothing needs them yet, so the game has no file of this name.
struct NimbMVCParameters : engine::Asset, virtual IDependency {
    bool isEnableAutoReload = false;

    static void Describe(engine::Fields<NimbMVCParameters>& fields) {
        fields("isEnableAutoReload", &NimbMVCParameters::isEnableAutoReload);
    }
    static NimbMVCParameters* LoadFromResources() { return engine::Resources::Load<NimbMVCParameters>("NimbMVCParameters"); }
};

}
