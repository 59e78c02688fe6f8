#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A player as the social network knows them.
struct UserInfoBase : Object {
    int gameSocre = -1; // none yet
    int rank = 0;
    std::string userID;
    std::string userName;
};
struct FacebookUserInfo final : UserInfoBase {};

// The players that the network has told of, until the player signs out.
class FacebookUserInfoMgr {
public:
    using UserInfo = std::shared_ptr<FacebookUserInfo>;

    // Nothing for an unknown one, unless it is to be created.
    UserInfo GetUserBase(const std::string& id, bool create = false);
    UserInfo GetSelfUserBase() { return GetUserBase(userID()); }
    // The player's own.
    static std::string userID();

    // Those with a score, the best first. After scores have changed, and after players were added.
    void SortGamerUserInfo();
    void RebuildGamerUserInfoList();
    // The worst of those who are still better; nothing where nobody is.
    UserInfo GetNextUserInfoBeyondScore(int score) const;
    void ClearAllData();

    const std::vector<UserInfo>& allUserInfoList() const { return m_AllUserInfoList; }
    const std::vector<UserInfo>& gamerUserInfoList() const { return m_GamerUserInfoList; }

private:
    std::unordered_map<std::string, UserInfo> m_UserInfoDic;
    std::vector<UserInfo> m_AllUserInfoList;
    std::vector<UserInfo> m_GamerUserInfoList;
};

} // namespace Tovin
