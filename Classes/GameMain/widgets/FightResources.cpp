/*
 * Gathers what the city and the battles need in figures, frame lists, pictures and sounds, and
 * lets go of it afterwards. Table rows lead from heroes, skills and enemies to file names and
 * figure ids. These end up in this object's own sets, in SpineMaker's preload list or in returned
 * lists of sounds. Both battle collectors start by dropping what the city had. The enemies depend
 * on the gate chosen in the guild, city and campaign data, so that choice must be made before
 * anything is collected and must last until the sounds are released.
 */
#include "Classes/GameMain/widgets/FightResources.h"

#include "Classes/Core/net/CrashFuncTracer.h"
#include "Classes/Core/role/Role.h"
#include "Classes/Core/role/RoleCampaign.h"
#include "Classes/Core/role/RoleCityFight.h"
#include "Classes/Core/role/RoleGuild.h"
#include "Classes/GameMain/widgets/AnimationCacheMgr.h"
#include "Classes/GameMain/widgets/Sound.h"
#include "Classes/GameMain/widgets/SpineMaker.h"
#include "Classes/public/AccountData.h"
#include "Classes/public/GateFile.h"
#include "Classes/public/Hero.h"
#include "Classes/public/HeroRules.h"
#include "Classes/public/RoleAssist.h"
#include "Classes/public/RuntimeCounter.h"
#include "Classes/public/StaticData/CampaignTables.h"
#include "Classes/public/StaticData/DrawEventTables.h"
#include "Classes/public/StaticData/FighterTables.h"
#include "Classes/public/StaticData/GuildTables.h"
#include "Classes/public/StaticData/HeroGrowthTables.h"
#include "Classes/public/StaticData/HeroTable.h"
#include "Classes/public/StaticData/PveFightTables.h"
#include "Classes/public/StaticData/PvpSkillTables.h"
#include "Classes/public/StaticData/SkillTables.h"
#include "base/Files.h"
#include "base/PropertyList.h"
#include "base/Whole.h"
#include "protocol/fight.h"
#include "stage/Texture.h"

// Heroes without a table row are left out, so callers can use `row` unchecked. It is built anew
// for each call and follows the current line-up.
static std::vector<const Hero*> lineup() {
    std::vector<const Hero*> known;
    for (const Hero* hero : Role::self()->getChosedHeroArray())
        if (hero->row) known.push_back(hero);
    return known;
}

// ================================================================ The city

static constexpr int onlyOutsideBattles[] = {306, 318};

// Figures are merely listed for preloading here, while the voices are loaded at once. A figure
// added here must be erased in leaveMainScene too, or it stays listed during battles.
void FightResources::getMainNeedResource() {
    const RuntimeCounter counter("ResourceLoaderLayer::getMainNeedResource");
    for (const int figure : onlyOutsideBattles) SpineMaker::InsertPreLoad(figure);
    for (const Hero* hero : lineup()) {
        SpineMaker::InsertPreLoad(hero->row->showcaseFigure);
        for (const std::string& line : hero->row->voiceLines) Sound::preLoadSound(line);
    }
}

// A battle needs the room.
static void leaveMainScene() {
    for (const int figure : onlyOutsideBattles) SpineMaker::ErasePreLoad(figure);
    for (const Hero* hero : lineup()) SpineMaker::ErasePreLoad(hero->row->showcaseFigure);
    // Forced, so it frees what is unused however little memory the textures take.
    removeUnUsedFrameAndTexture(true);
}

// ================================================================ Battles between players

// Who fights: the own line-up and the others, with the skill of each.
template<class F> static void eachPvpFighter(F f) {
    // The skill depends on the hero and the awakening level. It may be null, so `f` has to check
    // it; the hero always has a row.
    const auto call = [&](const HeroTableData& hero, int awakening) {
        f(hero, PvpSkillTableData::getById(RoleAssist::getHeroPvpSkillId(hero.id, awakening)));
    };
    for (const Hero* hero : lineup()) call(*hero->row, hero->info.jueXingLevel);
    for (const PvpFightHeroInfo& other : Role::self()->getPvPFightHeroInfo())
        if (const HeroTableData* row = HeroTableData::getById(other.heroId)) call(*row, other.jueXingLevel);
}

void FightResources::getPvpFightNeedResource() {
    leaveMainScene();
    frameLists.insert("UI/Fight_TitleWords.plist");
    pictures.insert({"UI/pvpNum_hurt.png", "UI/pvpNum_duang.png", "UI/pvpNum_add.png"});
    // Figures go into `skeletons` here, while the battles against computer enemies hand theirs to
    // SpineMaker. A hero on both sides is entered once.
    eachPvpFighter([this](const HeroTableData& hero, const PvpSkillTableData* skill) {
        if (skill) skeletons.insert(skill->animation);
        if (skill && skill->background > 0) skeletons.insert(skill->background);
        // A hero is drawn either as a skeleton or from the frames of the avatar, so just one of
        // the two is collected.
        if (hero.skeletalInPvp) skeletons.insert(hero.figure);
        else if (const AvataTableData* avatar = AvataTableData::getById(hero.avatar)) insertFightPlistResourceMap(avatar->file);
    });
    skeletons.insert({130012, 130013, 130014, 237, 4});    // banners
}

// ================================================================ Battles against computer enemies

void FightResources::insertFightPlistResourceMap(const std::string& animation) {
    const PropertyList file = PropertyList::read(animation);
    for (const PropertyList& sheet : file["properties"]["spritesheets"].items()) {
        // An empty name ends the reading, also for sheets after it. The animation itself is
        // entered along with its first named sheet, so one without sheets isn't collected.
        if (sheet.text().empty()) return;
        animations.insert(animation);
        frameLists.insert(files::beside(animation, sheet.text()));
    }
}

void FightResources::addEffect(int id) {
    const EffectTableData* effect = EffectTableData::getById(id);
    if (!effect) return;
    // The same test as in FightEffect::of. If they differed, the battle would play a kind that
    // wasn't loaded.
    if (effect->kind > 1) SpineMaker::InsertPreLoad(effect->spineId);
    else insertFightPlistResourceMap(effect->file);
}

// The result tells whether the row exists. addEnemies stops on false; for skills and abilities a
// missing avatar is simply passed over.
bool FightResources::addAvatar(int id) {
    const AvataTableData* avatar = AvataTableData::getById(id);
    if (avatar) insertFightPlistResourceMap(avatar->file);
    return avatar;
}

// Covers what flies, the effects of casting and hitting, and that of the buff which a hit puts on.
// Ids without a row are passed over, so a skill needn't have them all.
void FightResources::getFightPveSkillNeedResource(int id) {
    const SkillTableData* skill = SkillTableData::getById(id);
    if (!skill) return;
    addAvatar(skill->flyAvatarId);
    for (const int effect : {skill->castEffectId, skill->hitEffectId, skill->hitEffect2Id, skill->targetEffectId})
        addEffect(effect);
    if (const BuffTableData* buff = BuffTableData::getById(skill->onHitBuffId)) addEffect(buff->effect);
}

void FightResources::addHelpHeroes() {
    const RoleCampaign& campaign = role<RoleCampaign>();
    for (const auto& [id, help] : PveHelpHeroTableData::dataMap) {
        // The index counts from 0 and the table's gates from 1: index 2 looks for gate 3. The
        // first row that fits is the last one read.
        if (help->campaignId != campaign.pveCampaignId || help->gate != campaign.pveGateIndex + 1) continue;
        for (const HelpHeroInfo& helper : help->heroes) {
            const HeroTableData* hero = HeroTableData::getById(helper.heroId);
            if (!hero) continue;
            getFightPveSkillNeedResource(hero->pveSkill);
            SpineMaker::InsertPreLoad(hero->figure);
        }
        return;
    }
}

// Read only when it first shows, it would make that frame of the fight late.
void FightResources::addAbilityOf(const NPCTableData& enemy) {
    constexpr int mounted = 11, splits = 12;
    const BuffTableData* buff = BuffTableData::getById(enemy.buffId);
    if (!buff) return;
    addEffect(buff->effect);
    // What `param` and `threshold` mean depends on the ability: here the first is an avatar id,
    // and below the second is the id of another enemy.
    if (enemy.ability == mounted) addAvatar(toInt(buff->param));
    // Goes one step deep: the heir's avatar is collected, but not the heir's own buff or ability.
    const NPCTableData* heir = enemy.ability == splits ? NPCTableData::getById(toInt(buff->threshold)) : nullptr;
    if (heir) addAvatar(heir->avatarId);
}

// False when the tables lack one of them.
bool FightResources::addEnemies() {
    for (const int id : getFightEnemyIds()) {
        const NPCTableData* enemy = NPCTableData::getById(id);
        // Enemies with higher ids are then left out as well, since the set is walked in rising
        // order.
        if (!enemy) return false;
        if (enemy->warningAnimation > 0) SpineMaker::InsertPreLoad(enemy->warningAnimation);
        if (!addAvatar(enemy->avatarId)) return false;
        addAbilityOf(*enemy);
    }
    return true;
}

void FightResources::getPveFightNeedResource() {
    leaveMainScene();
    frameLists.insert({"UI/pveUI_1.plist", "UI/Fight_Other.plist"});
    for (const Hero* hero : lineup()) {
        // Entered before the job is looked up, so a hero without a job still has a picture, though
        // no skills are collected for him.
        pictures.insert(hero->row->picture);
        const HeroJobTableData* job = HeroJobManager::getHeroJobData(hero->row->id);
        if (!job) continue;
        getFightPveSkillNeedResource(job->skillId);
        getFightPveSkillNeedResource(hero->row->pveSkill);
    }
    addHelpHeroes();
    const Role& player = *Role::self();
    for (const int skill : {player.getSkillaId(), player.getSkillbId(), player.skillCId}) getFightPveSkillNeedResource(skill);
    // Without the full set of enemies the collecting ends here, and the common effects and figures
    // below aren't added.
    if (!addEnemies()) return;

    constexpr int lord = 2002, lady = 2003;
    SpineMaker::InsertPreLoad(AccountData::s_iSex == 1 ? lady : lord);
    for (const int effect : {2001, 9001, 9002, 9003, 9004, 9007, 9008, 3110, 3103}) addEffect(effect);
    for (const int figure : {130011, 130015, 2, 3, 200, 201, 231, 15}) SpineMaker::InsertPreLoad(figure);
}

// ---- The gate

const CampaignLevel* FightResources::currentGate() {
    const RoleCampaign& campaign = role<RoleCampaign>();
    const PveCampaignTableData* row = PveCampaignTableData::getById(campaign.pveCampaignId);
    if (!row) return nullptr;
    // Elite gates are a list of their own, counted by the same index. The result points into the
    // table's row, so it must not be kept beyond the table.
    const auto& gates = campaign.pveElite ? row->eliteGates : row->gates;
    const auto index = size_t(campaign.pveGateIndex);    // a negative one lies outside, too
    return index < gates.size() ? &gates[index] : nullptr;
}

namespace {

struct GateOfFile {
    std::string name;    // empty: there is none
    int level = 1;
};

}    // namespace

static GateOfFile gateFile() {
    // The first kind of battle that is set wins: guild gate, then newPveId, then the campaign if
    // no city is chosen, else the city. A guild gate still set would hide the others, so it must
    // be below 1 for them. If the chosen kind has no row, the name stays empty and the next kind
    // isn't tried.
    const RoleCityFight& cities = role<RoleCityFight>();
    if (const int gate = role<RoleGuild>().guildPveGate; gate >= 1) {
        const FamilyPveTableData* row = FamilyPveTableData::getById(gate);
        return row ? GateOfFile{row->battleFile, gate} : GateOfFile{};
    }
    if (cities.newPveId >= 1) {
        const NewPveGateTableData* row = NewPveGateTableData::getById(cities.newPveId);
        return row ? GateOfFile{row->battleFile} : GateOfFile{};
    }
    if (cities.fightPveCityId < 1) {
        const CampaignLevel* gate = FightResources::currentGate();
        if (!gate) return {};
        // This row exists, since currentGate has just found the gate in it. The gate's id serves
        // as the level, whereas newPveId and city gates keep level 1.
        return {PveCampaignTableData::getById(role<RoleCampaign>().pveCampaignId)->battleFile, gate->id};
    }
    if (const FightPveChapterTableData* chapter = FightPveChapterTableData::getById(cities.fightPve.chapterId))
        for (const FightPveGateTmpl& gate : chapter->gates)
            if (gate.id == cities.fightPveCityId) return {gate.battleFile};
    return {};
}

// Reads the gate's file on each call. An enemy released several times appears once, and without a
// gate or releases for its level the set is empty.
std::set<int> FightResources::getFightEnemyIds() {
    std::set<int> ids;
    const GateOfFile gate = gateFile();
    if (gate.name.empty()) return ids;
    const GateFile file = GateFile::read(gate.name);
    if (const auto* releases = file.releases(gate.level))
        for (const GateFile::Release& release : *releases) ids.insert(release.enemyId);
    return ids;
}

// ================================================================ Sounds

static void addSounds(std::vector<std::string>& files, int use) {
    // `use` sorts the sounds: the callers pass 0 for those loaded by LoadoutFightSound, 1 for
    // battles against computer enemies and 2 for battles between players.
    for (const auto& [key, sound] : SoundTableData::dataMap)
        if (sound->use == use) files.push_back(sound->file);
}

static void addSkillSoundById(std::vector<std::string>& files, int id) {
    if (const SkillTableData* skill = SkillTableData::getById(id)) files.insert(files.end(), {skill->castSound, skill->hitSound});
}

// What the first gates say to a newcomer: Sound/newbie/3.ogg to 6.ogg in the first one.
static void addNewcomerSounds(std::vector<std::string>& files) {
    struct Lines {
        int campaign, gate, from, to;
    };
    // Both ends count: {2, 2, 37, 39} gives three files for campaign 2, gate 2. The gate is
    // compared by its id, not by its index.
    constexpr Lines spoken[] = {{1, 1, 3, 6}, {1, 2, 9, 12}, {1, 3, 16, 20}, {2, 2, 37, 39}, {2, 3, 48, 54}, {3, 1, 55, 56}};
    const CampaignLevel* gate = FightResources::currentGate();
    for (const Lines& lines : spoken)
        if (gate && lines.campaign == role<RoleCampaign>().pveCampaignId && lines.gate == gate->id)
            for (int i = lines.from; i <= lines.to; ++i) files.push_back(format("Sound/newbie/%d.ogg", i));
}

// Follows the same heroes, skills and enemies as getPveFightNeedResource, except for the helping
// heroes, whose skill sounds aren't listed. A file may appear twice when skills share it.
std::vector<std::string> FightResources::getPveNeedFightSound() {
    const CrashFuncTracer trace("ResourceLoaderLayer::getPveNeedFightSound");
    constexpr int inPve = 1;
    std::vector<std::string> files;
    addSounds(files, inPve);
    for (const Hero* hero : lineup())
        if (const HeroJobTableData* job = HeroJobManager::getHeroJobData(hero->row->id)) {
            addSkillSoundById(files, job->skillId);
            addSkillSoundById(files, hero->row->pveSkill);
        }
    const Role& player = *Role::self();
    for (const int skill : {player.getSkillaId(), player.getSkillbId(), player.skillCId}) addSkillSoundById(files, skill);
    for (const int id : getFightEnemyIds()) {
        const NPCTableData* enemy = NPCTableData::getById(id);
        // The list gathered so far is still returned, but without the remaining enemies and the
        // newcomer's lines.
        if (!enemy) return files;
        if (!enemy->sound.empty()) files.push_back(enemy->sound);
    }
    addNewcomerSounds(files);
    return files;
}

std::vector<std::string> FightResources::getPvPNeedFightSound() {
    constexpr int inPvp = 2;
    constexpr size_t skillVoice = 2;
    std::vector<std::string> files;
    addSounds(files, inPvp);
    eachPvpFighter([&](const HeroTableData& hero, const PvpSkillTableData* skill) {
        files.push_back(hero.attackSound);
        if (skill) files.push_back(skill->sound);
        // The third line is the one for the skill, so a hero with two lines or fewer adds none.
        if (hero.voiceLines.size() > skillVoice) files.push_back(hero.voiceLines[skillVoice]);
    });
    return files;
}

// Builds the list afresh instead of remembering what was loaded. It therefore has to run while the
// line-up, the skills and the gate are still those of the battle, or other files would be
// unloaded.
void FightResources::releaseFightSound() {
    const RuntimeCounter counter("ResourceLoaderLayer::releaseFightSound");
    for (const std::string& file : getPveNeedFightSound()) Sound::unLoadSound(file);
}

// Loads the sounds that belong to no particular battle, together with those of the two talk
// tables.
void FightResources::LoadoutFightSound() {
    constexpr int always = 0;
    std::vector<std::string> files;
    for (const auto& [id, talk] : CaiQuanTalkTableData::dataMap)
        files.insert(files.end(), talk->sounds.begin(), talk->sounds.end());
    for (const auto& [id, talk] : ChatConfigTableData::dataMap) files.push_back(talk->sound);
    addSounds(files, always);
    for (const std::string& file : files) Sound::preLoadSound(file);
}

// ================================================================ Afterwards

void FightResources::clearFightResources() {
    AnimationCacheMgr::clear();
    std::set<int> kept;
    // The figures of the current line-up are named as the ones to keep when the preload list is
    // cleared.
    for (const Hero* hero : lineup()) kept.insert(hero->row->figure);
    SpineMaker::ClearPreLoad(kept);
    removeUnUsedFrameAndTexture(false);
}

void removeUnUsedFrameAndTexture(bool force) {
    // 150 << 20 is 157286400 bytes, or 150 MiB. Below that an unforced call does nothing, which
    // saves loading the same things again soon.
    constexpr int64_t many = 150 << 20;
    if (!force && stage::textures().bytes() < many) return;
    // The order matters: skeletons and frames hold on to textures, so a texture counts as unused
    // only after they are gone.
    SpineMaker::removeUnused();
    stage::frames().removeUnused();
    stage::textures().removeUnused();
}
