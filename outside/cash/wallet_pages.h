#pragma once

#include <functional>
#include <string>

namespace Outside {

// The pages on which players in Brazil link a wallet and look into it. On a phone they are an Android
// activity that comes with the game; here the game shows a page in their place, and no wallet is ever
// touched.
class WalletPages {
public:
    static std::string ActivityName();

    // Shows them: 0 is where a wallet is linked, 1 the wallet. Without a listener one is linked by itself
    // after a moment.
    static void OnOpen(std::function<void(int page)> listener);
    // What the player decided there. The game hears of it later.
    static void Link();
    static void Refuse();
};

} // namespace Outside
