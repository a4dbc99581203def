#pragma once

#include <vector>

#include "engine/data/resources.h"
#include "engine/flow/routine.h"
#include "engine/localisation/localisation.h"
#include "engine/objects/component_type.h"
#include "engine/time/date_time.h"

namespace game::outside {

// How a reminder looks on the phone.
struct NotificationSerializedData {
    std::string iconName;
    engine::Term textTerm;

    static void Describe(engine::Fields<NotificationSerializedData>& fields);
};

class PushNotificationsBase : public engine::Asset {
public:
    static constexpr const char* resource = "Notifications/PushNotificationsBase";
    static void Describe(engine::Fields<PushNotificationsBase>& fields);

    NotificationSerializedData iapGift, roulette, fullEnergy, dayInactive, weekInactive;
    NotificationSerializedData dailyReward, newEvent, eventEnding, eventCooldown;
};

// The game's one channel of notifications.
class AndroidLocalNotification {
public:
    static void CreateNotificationsChanel();
    static void RemoveAllNotifications();
    static void CreateNotification(const std::string& textTerm, engine::DateTime time, const std::string& iconName);
};

struct PushNotification {
    engine::DateTime targetTime;
    const NotificationSerializedData* looks = nullptr;
};

// Calls the player back who leaves now: for what will be ready in half an hour and in an hour and a half, for what the
// morning, the afternoon and the evening have to offer, and after a day and a week without him. Each one is true at its time.
std::vector<PushNotification> GetReadyNotifications(const PushNotificationsBase& base, engine::DateTime now);
std::vector<PushNotification> GetPlayerInactiveNotifications(const PushNotificationsBase& base, engine::DateTime now);

// Lives as long as the game. While it is played nothing waits.
class PushNotificationsController : public engine::Component {
public:
    static void Describe(engine::Fields<PushNotificationsController>&) {}
    void OnStarted() override;
    void OnPaused(bool isPaused) override;
    void OnQuit() override;

private:
    engine::Routine Prepare();
    void SendNotifications();

    bool _isPrepared = false;
    bool _isSent = false;  // a pause is often followed by the end
};

}
