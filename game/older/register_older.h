/*
 * Declares the one call that makes the older types known.
 */
#pragma once

namespace game::older {

void RegisterOlder();

}
