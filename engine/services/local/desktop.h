#pragma once

#include <string>
#include <vector>

namespace engine {

// The desktop around the game's window. Tests and scripts have no window, and reach nothing outside.
class Desktop {
public:
    static bool IsThere();
    // Web pages, mails: in whatever the player uses for them.
    static void Open(const std::string& address);
    static void Notify(const std::string& title, const std::string& text);
};

}
