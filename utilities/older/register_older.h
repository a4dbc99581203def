#pragma once

namespace utilities::older {

// The classes that data can name: call it once the application has started.
void RegisterOlder();

}
