/*
 * Offers sharing, the sect and the chat through one object with two main kinds of getters. Those
 * that take an action ask the outside service and pass the answer on; chiefInfo, sectSettings and
 * their like return copies of what earlier answers left here and ask nothing. InitROXShare and
 * InitROXSect make the requests that first fill this state. OnROXSectInfoRefresh tells when sect
 * info has come in or the chief's reward has been set.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "cash/rich_ox_callback.h"
#include "outside/social/social_service.h"

namespace Tovin {

// Invitations, the players whom they brought, and the chat. Nothing in the game starts any of them; they wait
// for a feature that does.
class RichOXSocial {
public:
    // Receives an answer whose result counts only when its success is true.
    template <class T> using Action = typename RichOXCallback<T>::Action;

    // --- sharing; before InitROXShare this is only logged ---

    void InitROXShare();
    void GetInstallParams(Action<Outside::OXTable> action = {});
    // Gives no value both before the answer has come and for a key that it lacks.
    std::optional<std::string> GetRestoreParamValue(const std::string& key) const;
    void GenShareUrl(const std::string& shareUrl, const Outside::OXTable& urlParams,
                     Action<std::string> action = {});
    std::string GetQRCodeBytes(const std::string& shareUrl, int width, int height);
    void ReportBindEvent(bool isOversea);
    // In these four the literal is both the event reported and the name logged when sharing has
    // not started, so changing it changes what the service is told.
    void ReportShowShare() { ReportShare("ReportShowShare"); }
    void ReportOpenShare() { ReportShare("ReportOpenShare"); }
    void ReportStartShare() { ReportShare("ReportStartShare"); }
    void ReportShareSuccess() { ReportShare("ReportShareSuccess"); }

    // --- the sect: those whom the player invited, and those whom they did ---

    void InitROXSect();
    // Only hands the answer to the action; sectSettings() changes through the request that
    // InitROXSect makes.
    void GetSectSettings(Action<Outside::OXSectSettings> action = {});
    void GetSectInfo(Action<Outside::OXSectInfo> action = {});
    void BindInviter(const std::string& inviterUid, Action<bool> action = {});
    void GetUserSectStatus(Action<int> action = {});
    void GetApprenticeList(int level, Action<std::vector<Outside::OXApprentice>> action = {});
    void GetApprenticeList(int level, int pageSize, int currentPage,
                           Action<std::vector<Outside::OXApprentice>> action = {});
    void GetApprenticeInfo(const std::string& apprenticeId, Action<Outside::OXApprentice> action = {});
    void GenContribution(int kind, Action<Outside::OXContribution> action = {});
    void GetContribution(const std::string& studentUid, Action<Outside::OXContribution> action = {});
    void GetAllContribution(Action<Outside::OXContribution> action = {});
    void GetInviteAward(int count, Action<Outside::OXSectAward> action = {});
    void GetInviteAwardList(Action<std::vector<Outside::OXInviteAward>> action = {});
    void GetContributionRecordByDay(int year, int month, Action<Outside::OXTable> action = {});
    void GetSectRedPacketRecord(Action<std::vector<Outside::OXRedPacket>> action = {});
    void GetSectRedPacketRecord(int pageSize, int currentPage,
                                Action<std::vector<Outside::OXRedPacket>> action = {});
    void SectTransform(Action<Outside::OXContribution> action = {});

    // As last told; empty before.
    Outside::OXSectChief chiefInfo() const { return m_SectInfo ? m_SectInfo->chief : Outside::OXSectChief(); }
    Outside::OXSectSettings sectSettings() const { return m_SectSetting; }
    std::vector<Outside::OXInviteAward> GetInviteValidAwardsSetting() const {
        return m_SectSetting.inviteAwards;
    }
    std::vector<Outside::OXApprentice> GetSectApprenticeList(int level) const;

    // --- the chat ---

    void InitROXChat();
    void GetGroupInfo(Action<Outside::OXChatGroup> action = {});
    void GetMessageList(const std::string& groupId, int size,
                        Action<std::vector<Outside::OXChatMessage>> action = {});
    void PostChatMessage(const std::string& groupId, const std::string& nickName, const std::string& avatar,
                         int type, const std::string& content, Action<bool> action = {});

private:
    bool IsShareInited(const char* operation) const;
    void ReportShare(const char* operation);
    void TryToBindMaster();
    void RefreshSectInfoReward(int contribution);

    bool roxShareInited = false;
    // No value means that no successful answer has come, which differs from an empty table:
    // InitROXSect waits for the event in the first case and tries to bind at once in the second.
    std::optional<Outside::OXTable> m_RestoreParam;
    // A plain value, so sectSettings() cannot tell its caller whether the answer has come.
    Outside::OXSectSettings m_SectSetting;
    // Given its value by GetSectInfo alone. Until then, rewards and apprentice lists from other
    // answers are not kept.
    std::optional<Outside::OXSectInfo> m_SectInfo;
};

} // namespace Tovin
