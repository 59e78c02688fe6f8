#pragma once

#include <string>
#include <vector>

namespace Tovin {

// Not used by the game yet.
// A platform's way to buy things. The game sells nothing, so this is only the frame for one.
class PurchaseAdapter {
public:
    virtual ~PurchaseAdapter() = default;
    virtual bool IsPurchaseReady() const { return true; }
    virtual bool IsSupportPurchase() const { return true; }
    // The store's names of all products, as TDPurchaseTable::GetAllKeyJson gives them.
    virtual void InitPurchaseInfo(const std::string& /*keysJson*/) {}
    virtual void DoPurchase(const std::string& /*key*/) {}

    // What a store answers when it is asked about a receipt; the members are named as in its JSON.
    struct InAppItem {
        std::string quantity, product_id, transaction_id, purchase_date, purchase_date_ms, is_trial_period;

        template <class V> void Fields(V& v) {
            v("quantity", quantity);
            v("product_id", product_id);
            v("transaction_id", transaction_id);
            v("purchase_date", purchase_date);
            v("purchase_date_ms", purchase_date_ms);
            v("is_trial_period", is_trial_period);
        }
    };
    struct ReceiptData {
        std::string receipt_type, bundle_id, application_version;
        int adam_id = 0, app_item_id = 0, download_id = 0, version_external_identifier = 0;
        std::string receipt_creation_date, receipt_creation_date_ms, request_date, request_date_ms;
        std::vector<InAppItem> in_app;

        template <class V> void Fields(V& v) {
            v("receipt_type", receipt_type);
            v("adam_id", adam_id);
            v("app_item_id", app_item_id);
            v("bundle_id", bundle_id);
            v("application_version", application_version);
            v("download_id", download_id);
            v("version_external_identifier", version_external_identifier);
            v("receipt_creation_date", receipt_creation_date);
            v("receipt_creation_date_ms", receipt_creation_date_ms);
            v("request_date", request_date);
            v("request_date_ms", request_date_ms);
            v("in_app", in_app);
        }
    };
    struct ResponseBody_AppleReceipt {
        ReceiptData receipt;
        int status = 0;
        std::string environment;

        template <class V> void Fields(V& v) {
            v("receipt", receipt);
            v("status", status);
            v("environment", environment);
        }
    };
    struct EngineIapBody {
        std::string TransactionID, Payload;

        template <class V> void Fields(V& v) {
            v("TransactionID", TransactionID);
            v("Payload", Payload);
        }
    };
    struct EngineIapPayloads {
        std::string signature, json;

        template <class V> void Fields(V& v) {
            v("signature", signature);
            v("json", json);
        }
    };
};

} // namespace Tovin
