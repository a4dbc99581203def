#pragma once

#include "engine/services/service.h"
#include "engine/time/date_time.h"

namespace engine {

struct Notification {
    std::string channel;
    std::string title;
    std::string text;
    std::string smallIcon;
    std::string largeIcon;
    DateTime time;  // local
};

// Calls the player back to a game that is paused or has ended.
class Notifications : public Service<Notifications> {
public:
    static std::shared_ptr<Notifications> MakeLocal();

    // Players switch notifications off by channel.
    virtual void CreateChannel(std::string id, std::string name, std::string description) = 0;
    virtual void Schedule(Notification notification) = 0;
    // The shown ones, too.
    virtual void CancelAll() = 0;
};

}
