/*
 * Keeps the enabled atmospheres in the order they came and lends out the look of the first; one
 * enabled later counts only when all before it are disabled.
 */
#include "engine/drawing/atmosphere.h"

namespace engine {

namespace {

std::vector<Atmosphere*> active;

}

void Atmosphere::Describe(Fields<Atmosphere>& fields) {
    fields("skyLight", &Atmosphere::skyLight);
    fields("groundLight", &Atmosphere::groundLight);
    fields("skyTop", &Atmosphere::skyTop);
    fields("horizon", &Atmosphere::horizon);
    fields("fogStart", &Atmosphere::fogStart).Range(0, 100000);
    fields("fogEnd", &Atmosphere::fogEnd).Range(1, 100000);
    fields("fogMost", &Atmosphere::fogMost).Range(0, 1);
    fields("exposure", &Atmosphere::exposure).Range(0, 10);
    fields("saturation", &Atmosphere::saturation).Range(0, 3);
    fields("groundGrain", &Atmosphere::groundGrain).Range(0, 4);
    fields("lamps", &Atmosphere::lamps).Range(0, 1);
}

const AtmosphereLook& Atmosphere::Current() {
    static const AtmosphereLook lateAfternoon;
    // The reference leads into the component itself, so changes to its fields show at once, but it
    // mustn't be kept once that component is gone.
    return active.empty() ? lateAfternoon : *active.front();
}

void Atmosphere::OnEnabled() { active.push_back(this); }

void Atmosphere::OnDisabled() { std::erase(active, this); }

}
