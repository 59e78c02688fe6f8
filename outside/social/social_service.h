#pragma once

#include <map>
#include <string>
#include <vector>

#include "outside/result_receiver.h"

// The parts of the cash-reward service that bring players together. On this machine the player is alone:
// links lead nowhere, and there is nobody to invite, to lead or to talk to.
namespace Outside {

using OXTable = std::map<std::string, std::string>;

// Links by which players invite others.
class ShareModule {
public:
    static void Start();
    // What the link said by which the game was found.
    static void GetInstallParams(Receiver<OXTable> to);
    static void GenShareUrl(const std::string& url, const OXTable& params, Receiver<std::string> to);
    // A picture of the link as a QR code, or nothing.
    static std::string GetQRCodeBytes(const std::string& url, int width, int height);
    static void Report(const std::string& step);
};

struct OXInviteAward {
    int inviteCount = 0;
    double amount = 0;
};
struct OXSectSettings {
    std::vector<OXInviteAward> inviteAwards;
};
struct OXSectChief {
    int currentReward = 0;
    std::map<int, int> inviteAwards;
};
struct OXApprentice {
    std::string uid;
};
struct OXSectInfo {
    OXSectChief chief;
    std::map<int, std::vector<OXApprentice>>
        apprentices; // by level: those invited, and those whom they invited
};
struct OXContribution {
    int total = 0;
    int current = 0;
};
struct OXSectAward {
    int type = 0; // 0: contribution, 1: an asset
    int totalContribution = 0;
};
struct OXRedPacket {
    std::string day;
    double amount = 0;
};

// Players who invited each other, and what that earns.
class SectModule {
public:
    static void GetSettings(Receiver<OXSectSettings> to);
    static void GetInfo(Receiver<OXSectInfo> to);
    static void BindInviter(const std::string& inviterUid, Receiver<bool> to);
    static void GetStatus(Receiver<int> to);
    static void GetApprentices(int level, Receiver<std::vector<OXApprentice>> to);
    static void GetApprentices(int level, int pageSize, int page, Receiver<std::vector<OXApprentice>> to);
    static void GetApprentice(const std::string& uid, Receiver<OXApprentice> to);
    static void GenContribution(int action, Receiver<OXContribution> to);
    static void GetContribution(const std::string& studentUid, Receiver<OXContribution> to);
    static void GetAllContribution(Receiver<OXContribution> to);
    static void GetInviteAward(int count, Receiver<OXSectAward> to);
    static void GetInviteAwardList(Receiver<std::vector<OXInviteAward>> to);
    static void GetContributionByDay(int year, int month, Receiver<OXTable> to);
    static void GetRedPackets(Receiver<std::vector<OXRedPacket>> to);
    static void GetRedPackets(int pageSize, int page, Receiver<std::vector<OXRedPacket>> to);
    static void Transform(Receiver<OXContribution> to);
};

struct OXChatGroup {
    std::string groupId;
};
struct OXChatMessage {
    std::string nickName, avatar, content;
    int type = 0;
};
class ChatModule {
public:
    static void SetInterval(int seconds);
    static void GetGroupInfo(Receiver<OXChatGroup> to);
    static void GetMessages(const std::string& groupId, int size, Receiver<std::vector<OXChatMessage>> to);
    static void Post(const std::string& groupId, const OXChatMessage& message, Receiver<bool> to);
};

// --- the stand-in ---

// What the next calls answer with in place of a lonely player's values.
struct SocialScript {
    OXTable installParams;
    int shareFailure = 0; // above 0, no link is made
    OXSectInfo sect;
    OXSectAward award;
    OXContribution contribution;

    static SocialScript& Current();
};

} // namespace Outside
