#pragma once

#include <string>
#include <string_view>

namespace game::services {

// Remote values that players hold the game to, such as prices: one changes only after the server was really heard,
// not because a start had no network.
class RSPrefs {
public:
    static int GetInt(std::string_view key);
    static bool GetBool(std::string_view key);
    static std::string GetString(std::string_view key);
};

}
