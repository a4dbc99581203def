/*
 * Declares the call that makes the component types known by name.
 */
#pragma once

namespace utilities::components {

void RegisterComponents();

}
