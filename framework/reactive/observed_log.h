/*
 * Turns the announcements of an observed field into log lines with a label and the new value. The
 * three named functions choose a level and hand over to LogChangesAs, whose listener lasts as long
 * as its link.
 */
#pragma once

#include <string>
#include <utility>

#include "engine/log/log.h"
#include "framework/boot/scene_context.h"
#include "framework/reactive/observed.h"

// Write every change of a field to the log: `LogChanges(model.coins, "coins")`. Without a link, until the scene ends.
namespace framework::reactive {

template<class T>
void LogChangesAs(engine::LogLevel level, Observed<T>& field, std::string label, IUnloadLink& unload) {
    field.AddListener(ActionListener<T>([level, label = std::move(label)](const T& value) {
        engine::Log::Write({level, label + ": " + TextOf(value), {}});
    }), unload);
}

// The default link is read anew at each call: it is the scene of that moment, so there has to be
// one.
template<class T>
void LogChanges(Observed<T>& field, std::string label, IUnloadLink& unload = *ProjectContext::scene) {
    LogChangesAs(engine::LogLevel::Information, field, std::move(label), unload);
}
template<class T>
void LogWarningChanges(Observed<T>& field, std::string label, IUnloadLink& unload = *ProjectContext::scene) {
    LogChangesAs(engine::LogLevel::Warning, field, std::move(label), unload);
}
template<class T>
void LogErrorChanges(Observed<T>& field, std::string label = "Observed", IUnloadLink& unload = *ProjectContext::scene) {
    LogChangesAs(engine::LogLevel::Error, field, std::move(label), unload);
}

}
