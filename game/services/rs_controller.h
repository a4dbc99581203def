#pragma once

#include <string>
#include <string_view>

namespace game::services {

// Values that can change without a new build. Until there is a server, each answers from the table of defaults;
// a key without a default reads as 0, false or empty.
class RSController {
public:
    static int RSGetFirebaseInt(std::string_view key);
    static float RSGetFirebaseFloat(std::string_view key);
    static bool RSGetFirebaseBool(std::string_view key);
    static std::string RSGetFirebaseString(std::string_view key);
};

}
