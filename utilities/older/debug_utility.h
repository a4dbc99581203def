/*
 * Writes values, conditions and reached places to the log and offers drawings for the debug view.
 * The overloads for values differ in whether a name, a list of pairs or an object comes along, and
 * the lists are joined into one line first. Nothing is kept between calls.
 */
#pragma once

#include <source_location>
#include <string>
#include <utility>
#include <vector>

#include "engine/log/log.h"
#include "engine/maths/vectors.h"
#include "engine/objects/object.h"

namespace utilities::older {

// Quick looks at values and places while something is being built.
struct DebugUtility {
    template<class T>
    static void LogErrorValue(const T& value) { engine::Log::Error("{}", value); }
    template<class T>
    static void LogErrorValue(std::string_view name, const T& value) { engine::Log::Error("{}: {}", name, value); }
    // For a vector of exactly this type, this overload wins over the template above, as a plain
    // function is preferred to an equally good template.
    static void LogErrorValue(const std::vector<std::pair<std::string, std::string>>& values) { engine::Log::Error("{}", Listed(values)); }
    // The same with the object that it is about.
    template<class T>
    static void LogErrorValue(const engine::Object& context, std::string_view name, const T& value) {
        // Gives, for example, "speed: 5 (Door)" for an object named Door.
        engine::Log::Error("{}: {} ({})", name, value, context.name);
    }
    static void LogErrorValue(const engine::Object& context, const std::vector<std::pair<std::string, std::string>>& values) {
        engine::Log::Error("{} ({})", Listed(values), context.name);
    }
    static void NoteError(std::string_view location, std::string_view message) {
        engine::Log::Error("<b><color=blue>{}</color></b> - <color=white>{}</color>", location, message);
    }

    template<class Condition>
    static void LogIf(std::string_view message, Condition condition) {
        // The condition is a callable and is called once, right here. The message goes in as an
        // argument, so braces inside it are not taken for placeholders.
        if (condition()) engine::Log::Information("{}", message);
    }
    template<class Condition>
    static void LogWarningIf(std::string_view message, Condition condition) {
        if (condition()) engine::Log::Warning("{}", message);
    }
    template<class Condition>
    static void LogErrorIf(std::string_view message, Condition condition) {
        if (condition()) engine::Log::Error("{}", message);
    }
    // That this place was reached.
    static void LogErrorMarker(std::source_location place = std::source_location::current()) {
        // The default argument is evaluated where the call stands, so the name is that of the
        // calling function. Called from within a helper, it would name the helper.
        engine::Log::Error("{}", place.function_name());
    }

    // In the debug view, for some seconds. `extents`: from the middle to the sides.
    static void DrawBounds(engine::Vec3 center, engine::Vec3 extents, engine::Color color = red, float duration = 1);
    // The box without the diagonals on its faces; DrawBounds draws this one first and then adds
    // them.
    static void DrawBoundsSimple(engine::Vec3 center, engine::Vec3 extents, engine::Color color = red, float duration = 1);
    static void DrawPath(std::vector<engine::Vec3> points, engine::Color color = red, float duration = 1);

    // The defaults above may use it before this line, because default arguments are looked up in
    // the complete class.
    static constexpr engine::Color red{1, 0, 0, 1};

private:
    static std::string Listed(const std::vector<std::pair<std::string, std::string>>& values);
};

}
