/*
 * Keeps one shared record per player id, in a dictionary for lookup and in a list in order of
 * creation. The gamer list is derived from that list and changes when RebuildGamerUserInfoList
 * runs, which also sorts it and gives the ranks. GetNextUserInfoBeyondScore relies on that order,
 * the best first.
 */
#include "sdk/social/facebook_user_info.h"

#include <algorithm>

#include "outside/social/social_network.h"

namespace Tovin {

using UserInfo = FacebookUserInfoMgr::UserInfo;

std::string FacebookUserInfoMgr::userID() { return Outside::SocialNetwork::UserId(); }

UserInfo FacebookUserInfoMgr::GetUserBase(const std::string& id, bool create) {
    const auto found = m_UserInfoDic.find(id);
    if (found != m_UserInfoDic.end()) return found->second;
    if (!create) return nullptr;
    const auto user = std::make_shared<FacebookUserInfo>();
    user->userID = id;
    m_UserInfoDic.emplace(id, user);
    m_AllUserInfoList.push_back(user);
    return user;
}

void FacebookUserInfoMgr::RebuildGamerUserInfoList() {
    m_GamerUserInfoList.clear();
    // Copied backwards, and the sort is stable, so of two equal scores the player added later
    // comes first: A 50, B 80, C 50 become B, C, A with the ranks 1, 2, 3.
    std::copy_if(m_AllUserInfoList.rbegin(), m_AllUserInfoList.rend(),
                 std::back_inserter(m_GamerUserInfoList),
                 [](const UserInfo& user) { return user->gameSocre >= 0; });
    SortGamerUserInfo();
}

void FacebookUserInfoMgr::SortGamerUserInfo() {
    std::ranges::stable_sort(m_GamerUserInfoList, std::greater<>(), &FacebookUserInfo::gameSocre);
    for (size_t i = 0; i < m_GamerUserInfoList.size(); ++i)
        m_GamerUserInfoList[i]->rank = static_cast<int>(i) + 1;
}

UserInfo FacebookUserInfoMgr::GetNextUserInfoBeyondScore(int score) const {
    // Searches from the worst end; an equal score doesn't count, so 50 among 80, 50, 50 finds 80.
    const auto found = std::find_if(m_GamerUserInfoList.rbegin(), m_GamerUserInfoList.rend(),
                                    [&](const UserInfo& user) { return user->gameSocre > score; });
    return found == m_GamerUserInfoList.rend() ? nullptr : *found;
}

// Who is listed as a gamer stays so until the next scores come.
void FacebookUserInfoMgr::ClearAllData() {
    m_UserInfoDic.clear();
    m_AllUserInfoList.clear();
}

} // namespace Tovin
