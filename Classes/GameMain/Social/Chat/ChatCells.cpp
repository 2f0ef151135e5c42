/*
 * Builds the rows of the chat list: messages of players, messages of the system, and conversations
 * with their last words. The two functions at the ends of their sections create a cell, fill it
 * through setData and hand it back as a plain node. A cell measures its text after setting it,
 * fits the bubble or the label to that size, and then grows by what exceeds one line. Taps go back
 * to the list's owner through callbacks, with the ids that setData stored.
 */
#include "Classes/GameMain/Social/Chat/ChatCells.h"

#include "Classes/Core/role/Role.h"
#include "Classes/GameMain/Social/Chat/chat.h"
#include "Classes/GameMain/widgets/Announcements.h"
#include "Classes/GameMain/widgets/Displays.h"
#include "Classes/GameMain/widgets/FontsManager.h"
#include "Classes/GameMain/widgets/Icons.h"
#include "Classes/GameMain/widgets/Screen.h"
#include "Classes/GameMain/widgets/Texts.h"

// The widest line of a player's words before they wrap, the height of one line that the layout
// allows for, and the least width of a bubble.
constexpr float textWidth = 450, lineHeight = 22, narrowestBubble = 50;

static void showTime(Label& label, int second) { label.setString(dateText("%02d:%02d", second, DateFrom::Hour)); }

// A cell is laid out for one line. Its content hangs from the top, so further lines need room below.
static void grow(Node& cell, Node& content, float by) {
    // Text lower than the line in the layout must not shrink the cell.
    if (by <= 0) return;
    // The content moves up by as much as the cell gets taller, so its distance from the top stays
    // the same.
    content.setPositionY(content.getPositionY() + by);
    cell.setContentSize({cell.getContentSize().width, cell.getContentSize().height + by});
}

// ================================================================ What a player says

class ScrollBarInfo : public Screen<ScrollBarInfo> {
public:
    static void describe(Spec& s) { s.click("menuCallbackHead", &Self::menuCallbackHead, "miIcon"); }
    void setData(const ChatInfo&, const Callback<int, int>& headTapped);

private:
    void showWords(const std::string& text);
    void menuCallbackHead() { headTapped_(roleId_, zoneId_); }

    // Kept for the tap, which comes long after setData has returned.
    int roleId_ = 0, zoneId_ = 0;
    Callback<int, int> headTapped_;
    BIND(Node, nodeRoot, NodeTitle, wordsBubbleBg)
    BIND(Sprite, head)
    BIND(Label, lblName, lblFamilyName, lblLevel, lblMsg, lblTime)
};
SCREEN(ScrollBarInfo)

class ScrollBarInfoSelf : public Screen<ScrollBarInfoSelf, ScrollBarInfo> {};    // the same, from the right
SCREEN(ScrollBarInfoSelf)

// Behind the name: in the world his guild, in the guild his post, among all servers his own.
static std::string originOf(const ChatInfo& line) {
    // An empty text stays empty instead of becoming a pair of brackets, so that setData can hide
    // the label.
    const auto inBrackets = [](const std::string& text) { return text.empty() ? text : textOf("TALKUI_ALL_FAMILY", text); };
    switch (line.channel) {
        case ChatChannel::World: return inBrackets(line.guildName);
        case ChatChannel::Guild: return inBrackets(chat::jobTitle(line));
        case ChatChannel::CrossServer: return line.serverName;
        // Other channels, such as the private one, show nothing behind the name.
        default: return {};
    }
}

void ScrollBarInfo::setData(const ChatInfo& line, const Callback<int, int>& headTapped) {
    roleId_ = line.roleId;
    zoneId_ = line.zoneId;
    headTapped_ = headTapped;
    showHeadById(*head, line.headId, line.headFrameId);
    showTitleById(*NodeTitle, line.titleId);
    lblLevel->setString("%d", line.level);
    showTime(*lblTime, line.time);
    showWords(line.text);

    lblName->setString(line.name);
    lblFamilyName->setString(originOf(line));
    lblFamilyName->setVisible(!lblFamilyName->getString().empty());
    // A name anchored at its left edge runs to the right, another one to the left. That lets the
    // same code serve both layouts.
    const float away = lblName->getAnchorPoint().x > 0 ? -1 : 1;    // from the head
    // Needs the name's text to be set already, for its width counts. A name at 100 that is 80 wide
    // puts the origin at 190, or at 10 when it runs to the left.
    lblFamilyName->setPositionX(lblName->getPositionX() + away * (lblName->getContentSize().width + 10));

    constexpr float halfATitle = 48;
    const Size origin = lblFamilyName->getContentSize();
    // What is left between the origin's start and the near edge of the title. With the title at
    // 400 and the origin at 190 that is 210 - 48 = 162, so an origin 200 wide is narrowed to 162.
    const float room = std::abs(NodeTitle->getPositionX() - lblFamilyName->getPositionX()) - halfATitle;
    if (origin.width > room) lblFamilyName->setDimensions({room, origin.height});
}

void ScrollBarInfo::showWords(const std::string& text) {
    lblMsg->setString(text);
    // Short words keep their natural width, so the bubble can be narrow. Longer ones are held to
    // the limit and wrap.
    if (lblMsg->getContentSize().width > textWidth) lblMsg->setDimensions({textWidth, 0});
    // Measured again, because wrapping changes both width and height.
    const Size words = lblMsg->getContentSize();
    // Words 300 wide give a bubble of 315. Words 20 wide would give 35 and get the least width,
    // 50.
    wordsBubbleBg->setContentSize({std::max(words.width + 15, narrowestBubble), words.height + 10});
    // Two lines with a height of 44 make the cell 22 taller.
    grow(*this, *nodeRoot, words.height - lineHeight);
}

// ================================================================ What the system says

class ScrollBarInfo_system : public Screen<ScrollBarInfo_system> {
public:
    void setData(const ChatInfo&);

private:
    Size write(const std::vector<AnnouncedWords>&);

    // Here lblMsg is a bare node, to which write adds a label for each piece.
    BIND(Node, nodeRoot, lblMsg, wordsBubbleBg)
    BIND(Label, lblTime)
};
SCREEN(ScrollBarInfo_system)

void ScrollBarInfo_system::setData(const ChatInfo& line) {
    constexpr float oneLine = 28;
    const Size words = write(announcementText(line.templateId, line.parts));
    wordsBubbleBg->setContentSize({std::max(words.width, narrowestBubble), words.height + 15});
    // Its pieces use another font size than a player's words, so one line has a height of its own
    // here. A height of 52 makes the cell 24 taller.
    grow(*this, *nodeRoot, words.height - oneLine);
    showTime(*lblTime, line.time);
}

// A piece that doesn't fit begins the next line. The size is that of two lines at most.
Size ScrollBarInfo_system::write(const std::vector<AnnouncedWords>& pieces) {
    constexpr float width = 465;
    Size all;
    Point at;
    for (const AnnouncedWords& piece : pieces) {
        Label* label = Label::create(piece.text, {.font = FontsManager::DEAFAULT_FONT, .size = 20});
        const Size size = label->getContentSize();
        // Pieces of 200, 200 and 100 would end at 500, so the third one starts the second line at
        // x 0.
        if (at.x + size.width >= width) {
            // Once a piece has wrapped, the size takes the full width. That also keeps the branch
            // below from setting it back to one line.
            all = {width, 2 * size.height};
            at = {0, at.y - size.height};
        } else if (all.width < width) {
            all = {at.x + size.width, size.height};
        }
        label->setColor(piece.color);
        // Hung by the top left corner, so that at is where a piece starts and a new line goes down
        // by a negative y.
        label->setAnchorPoint({0, 1});
        label->setPosition(at);
        lblMsg->addChild(label);
        at.x += size.width;
    }
    return all;
}

Node* messageCell(const ChatInfo& line, const Callback<int, int>& headTapped) {
    // A template marks a message of the system. Its text is put together from the template and its
    // parts, and its head can't be tapped.
    if (line.templateId != 0) {
        auto* cell = ScrollBarInfo_system::createInstance();
        cell->setData(line);
        return cell;
    }
    // His own words differ just in the layout; setData is the one of the base class.
    const bool own = line.roleId == Role::self()->roleId;
    ScrollBarInfo* cell = own ? ScrollBarInfoSelf::createInstance() : ScrollBarInfo::createInstance();
    cell->setData(line, headTapped);
    return cell;
}

// ================================================================ A conversation, with its last words

class ScrollBarInfoPersonalList : public Screen<ScrollBarInfoPersonalList> {
public:
    static void describe(Spec& s) { s.click("menuclick", &Self::menuclick, "click"); }
    void setData(const TalkPrivateStruct&, const Callback<int>& tapped);

private:
    void menuclick() { tapped_(roleId_); }

    int roleId_ = 0;
    Callback<int> tapped_;
    BIND(Node, nodeRoot, newSign)
    BIND(Sprite, miIcon)
    BIND(Label, lblName_personal, lblLevel, lblMsg, lblTime)
};
SCREEN(ScrollBarInfoPersonalList)

void ScrollBarInfoPersonalList::setData(const TalkPrivateStruct& talk, const Callback<int>& tapped) {
    roleId_ = talk.roleId;
    tapped_ = tapped;
    showHeadById(*miIcon, talk.headId, talk.headFrameId);
    lblName_personal->setString(talk.name);
    lblLevel->setString("%d", talk.level);
    newSign->setVisible(!talk.read);
    // The conversation must hold a message, for back() on an empty list is undefined. Whoever
    // builds the list has to leave empty ones out.
    showTime(*lblTime, talk.messages.back().time);
    lblMsg->setString(talk.messages.back().text);
    grow(*this, *nodeRoot, lblMsg->getContentSize().height - lineHeight);
}

Node* conversationCell(const TalkPrivateStruct& talk, const Callback<int>& tapped) {
    auto* cell = ScrollBarInfoPersonalList::createInstance();
    cell->setData(talk, tapped);
    return cell;
}
