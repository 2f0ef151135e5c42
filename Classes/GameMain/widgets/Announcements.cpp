/*
 * Cuts the text of an announcement at its placeholders into coloured pieces, which read in order
 * make up the message.
 */
#include "Classes/GameMain/widgets/Announcements.h"

#include "Classes/public/StaticData/EventTables.h"
#include "Classes/public/StaticData/SettingTables.h"
#include "base/Machine.h"

// A part beyond the row's colours, or a colour id without a row, falls back to white.
static stage::Color colorOf(const PublicTableData& row, size_t part) {
    const auto* color = part < row.colours.size() ? ColorTableData::getById(row.colours[part]) : nullptr;
    return color ? stage::Color{uint8_t(color->red), uint8_t(color->green), uint8_t(color->blue)} : stage::white;
}

std::vector<AnnouncedWords> announcementText(int id, const std::vector<std::string>& parts) {
    std::vector<AnnouncedWords> pieces;
    const PublicTableData* row = PublicTableData::getById(id);
    if (!row) {
        logError("news", "no announcement %d", id);
        for (const std::string& part : parts) pieces.push_back({part + ' '});
        return pieces;
    }
    std::string_view text = row->text;
    // "%s beats %s" with A and B gives "", A, " beats ", B, "". A placeholder without a part
    // vanishes, and surplus parts are ignored.
    for (size_t part = 0;; ++part) {
        const size_t place = text.find("%s");
        pieces.push_back({std::string(text.substr(0, place))});
        if (place == text.npos) return pieces;
        if (part < parts.size()) pieces.push_back({parts[part], colorOf(*row, part)});
        text.remove_prefix(place + 2);
    }
}
