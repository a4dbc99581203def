#pragma once

namespace game::shell {

// The first of its kind costs no film, if the remote configuration says so.
class FirstFree {
public:
    static bool IsNeedFirstSuperboosterFree();
    static void SetIsNeedFirstSuperboosterFree(bool value);
    static bool IsNeedFirstGiftFree();
    static void SetIsNeedFirstGiftFree(bool value);
};

}
