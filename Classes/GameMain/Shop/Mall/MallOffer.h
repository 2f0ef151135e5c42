// What the mall sells, to its cells and dialogs: a row of its table, or an entry of the timed sale.
#pragma once

#include "Classes/public/Kinds.h"
#include "protocol/mallsale.h"

struct MallTableData;

class MallOffer {
public:
    MallOffer() = default;
    MallOffer(const MallTableData* row) : row_(row) {}
    MallOffer(const protocol::sMallSaleData& entry) : entry_(entry) {}

    const MallTableData* row() const { return row_; }                  // null: it is of the sale,
    const protocol::sMallSaleData& entry() const { return entry_; }    // and this is its entry

    int itemId() const;
    const std::string& mark() const;    // a picture, or empty
    int currency() const;
    int price(int count = 1) const;    // of the next so many
    int limit() const;                 // below 0: none. 0: one at a time
    int bought() const;
    int left() const;    // under a limit above 0
    bool isSoldOut() const;

    void choose() const;    // leads to the dialog or question that it needs
    void askForOne(void (*ordered)() = nullptr) const;
    void order(int count) const;    // from the server, if the bag has room

private:
    const MallTableData* row_ = nullptr;
    protocol::sMallSaleData entry_;
};
