/*
 * Keeps channels and scheduled notifications in two lists that can be read back; nothing here
 * watches the time or fires them.
 */
#include "outside/notifications.h"

#include <algorithm>

namespace Outside {
namespace {

std::vector<Notifications::Channel> s_Channels;
std::vector<Notifications::Notification> s_Waiting;

} // namespace

void Notifications::Register(Channel channel) {
    // An id stays unique: registering it again replaces the former channel and moves it to the end
    // of the list.
    std::erase_if(s_Channels, [&](const Channel& known) { return known.id == channel.id; });
    s_Channels.push_back(std::move(channel));
}
void Notifications::Schedule(Notification notification) { s_Waiting.push_back(std::move(notification)); }
void Notifications::CancelAll() { s_Waiting.clear(); }

const std::vector<Notifications::Notification>& Notifications::Waiting() { return s_Waiting; }
const std::vector<Notifications::Channel>& Notifications::Channels() { return s_Channels; }

} // namespace Outside
