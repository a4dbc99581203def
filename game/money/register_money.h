#pragma once

namespace game::money {

// The classes that data can name: call it once the application has started.
void RegisterMoney();

}
