#pragma once

#include <string>
#include <string_view>

#include "engine/services/remote_configuration.h"

namespace game::services {

// Values that can change without a new build. Each has its default in a table, which answers until the remote
// configuration has taken it over, and for what can't be read as the wanted number. A key without a default reads
// as 0, false or empty.
class RSController {
public:
    // Hands the table over, with further rows that are authored elsewhere. Comes once, before anything is read.
    static void RSFirebaseDoInit(engine::RemoteConfiguration::Values further = {});
    static bool IsFirebaseInitialized();

    static int RSGetFirebaseInt(std::string_view key);  // prices, times and counts: none is below 0
    static float RSGetFirebaseFloat(std::string_view key);
    static bool RSGetFirebaseBool(std::string_view key);
    static std::string RSGetFirebaseString(std::string_view key);

    // The same from the table, whatever the server says.
    static int RSGetFirebaseDefaultInt(std::string_view key);
    static float RSGetFirebaseDefaultFloat(std::string_view key);
    static bool RSGetFirebaseDefaultBool(std::string_view key);
    static std::string RSGetFirebaseDefaultString(std::string_view key);
};

}
