#pragma once

#include <string>
#include <string_view>

#include "engine/data/resources.h"

namespace game::services {

// Where the maker of the game can be found. The remote configuration may change the pages.
class ApplicationLinks : public engine::Asset {
public:
    static constexpr const char* resource = "Application/Links";
    static const ApplicationLinks& LoadFromResources();
    static void Describe(engine::Fields<ApplicationLinks>& fields);

    // Begins a mail. The subject is part of an address: a blank is "%20".
    static void WriteToSupport(std::string_view subject);

    std::string supportMail;
    std::string socialPage;
    std::string privacyPage;
};

}
