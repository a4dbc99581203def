#pragma once

#include <pugixml.hpp>

#include "engine/services/local/stand_in.h"
#include "engine/services/notifications.h"

namespace engine {

// Shows what is due while the game is paused. Nothing of it runs on when the game has ended.
class LocalNotifications final : public Notifications, public StandIn {
public:
    LocalNotifications();
    ~LocalNotifications() override;

    void CreateChannel(std::string id, std::string name, std::string description) override;
    void Schedule(Notification notification) override;
    void CancelAll() override;

    std::vector<Notification> Waiting() const;  // in the order in which they were scheduled

private:
    void ShowDue();
    void Save();

    pugi::xml_document scheduled;
};

}
