/*
 * Turns the relation between the player and the actor into colours and marks. The Setting methods
 * choose the colours of name and bar, the gauge and the hard mark, and pass them to ApplySetting;
 * those for players go on to ApplyStanding for the guild's colour and the league icon. The content
 * methods pick one on each refresh, and SettingForEnemy chooses among the enemy colours by siege
 * party or battle state.
 */
using Engine;
using ReviseTypes = CommonConfigData.ReviseTypes;

// The colours and marks of each relation to the player.
public sealed partial class UI_GaugeMonster
{
    /// <summary>Whose league icon is asked for.</summary>
    public enum OBJECT_TYPE
    {
        SELF = 0,
        FRIEND_REALM = 1,
        PARTY = 2,
        ENEMY = 3,
        MAX = 4,
    }

    private static readonly Color Red = new(1, 0, 0);
    private static readonly Color Green = new(0, 1, 0);
    private static readonly Color Yellow = Extension.FromBytes(240, 240, 80, 255);
    private static readonly Color Orange = Extension.FromBytes(255, 174, 0, 255);
    private static readonly Color VehicleBlue = Extension.FromBytes(155, 195, 255, 255);
    private static readonly Color EliteRed = Extension.FromBytes(223, 0, 0, 255);

    public static readonly Color PartyBlue = Extension.FromBytes(32, 180, 255, 255);

    /// <summary>
    /// These fields colour names and guilds only; the bar's colour is fixed inside the Setting
    /// methods.
    /// </summary>
    public Color m_ColorNameFriendRealm = Color.White;
    public Color m_ColorGuildFriendRealm = Green;
    public Color m_ColorNamePartyMember = Color.White;
    public Color m_ColorGuildPartyMember = Green;
    public Color m_ColorNameEnemyRealm = Orange;
    public Color m_ColorGuildEnemyRealm = Orange;
    public Color m_ColorNameEnemyRealmBattle = Red;
    public Color m_ColorGuildEnemyRealmBattle = Red;

    /// <summary>
    /// The player's own plate has no gauge, and an option can switch its name off. ResetLook
    /// switches the name on again for the next actor.
    /// </summary>
    public void SettingForPlayer()
    {
        ApplySetting(Yellow, Green, showGauge: false, isHard: false);
        SetActive(m_uiGaugeText, Configuration.ShowMyInfoNickname);
        ApplyStanding(Green, OBJECT_TYPE.SELF);
    }

    public void SettingForPartyMemberPlayer(bool showGauge)
    {
        ApplySetting(m_ColorNamePartyMember, PartyBlue, showGauge, isHard: false);
        ApplyStanding(m_ColorGuildPartyMember, OBJECT_TYPE.PARTY);
    }

    public void SettingForFriendRealmPlayer(bool showGauge)
    {
        ApplySetting(m_ColorNameFriendRealm, Green, showGauge, isHard: false);
        ApplyStanding(m_ColorGuildFriendRealm, OBJECT_TYPE.FRIEND_REALM);
    }

    public void SettingForEnemyRealmPlayer(ReviseTypes reviseType, bool showGauge, Color colorName, Color colorGuild)
    {
        ApplySetting(colorName, Red, showGauge, reviseType == ReviseTypes.Hard);
        ApplyStanding(colorGuild, OBJECT_TYPE.ENEMY);
    }

    /// <summary>
    /// The difficulty shows twice: in the name's colour and, for Hard, in the mark.
    /// </summary>
    public void SettingForMonster(ReviseTypes reviseType, bool showGauge) =>
        ApplySetting(CommonConfigData.GetReviseColor(reviseType), Red, showGauge, reviseType == ReviseTypes.Hard);

    public void SettingForFriendRealmMonster(ReviseTypes reviseType, bool showGauge) => ApplySetting(Yellow, Green, showGauge, isHard: false);

    /// <summary>
    /// The name is red at any difficulty, so only the mark tells a Hard one apart.
    /// </summary>
    public void SettingForEnemyRealmMonster(ReviseTypes reviseType, bool showGauge) => ApplySetting(Red, Red, showGauge, reviseType == ReviseTypes.Hard);

    public void SettingForControllableObject(bool showGauge, bool isFriend) => ApplySetting(VehicleBlue, isFriend ? Green : Red, showGauge, isHard: false);

    public void SettingForEnemyBot(ReviseTypes reviseType, bool showGauge) => SettingForMonster(reviseType, showGauge);

    /// <summary>
    /// ApplySetting always writes the hard mark, so its current state is passed in to keep it.
    /// </summary>
    public void SettingForEliteBoss(ReviseTypes reviseType, bool showGauge) => ApplySetting(Red, EliteRed, showGauge, m_IconHard.Active);

    /// <summary>
    /// False without character data, while the play domain is a group matching one, and when no
    /// league is chosen or the chosen one is 0. ApplyStanding relies on the first: once this is
    /// true, it reads the data without a check.
    /// </summary>
    public static bool IsShowTierIcon(OBJECT_TYPE type, CharacterObjectData? characterData) =>
        characterData is not null && !DomainManager.instance.IsPlayDomainGroupMatching && ShownLeague(type, characterData) switch
        {
            E_TIER_ICON_SHOW_TYPE.COLOSSEUM => characterData.ArenaColosseumLeague != 0,
            E_TIER_ICON_SHOW_TYPE.ARENA => characterData.ArenaPvpLeague != 0,
            _ => false,
        };

    /// <summary>
    /// For the player the options decide, and the colosseum wins when both are on; for others their
    /// own TierIconShowType does.
    /// </summary>
    private static E_TIER_ICON_SHOW_TYPE? ShownLeague(OBJECT_TYPE type, CharacterObjectData data) =>
        type != OBJECT_TYPE.SELF ? data.TierIconShowType
        : Configuration.ShowMyInfoColosseumTier ? E_TIER_ICON_SHOW_TYPE.COLOSSEUM
        : Configuration.ShowMyInfoArenaTier ? E_TIER_ICON_SHOW_TYPE.ARENA
        : null;

    private void SettingForEnemy(LivingObject enemy, ReviseTypes difficulty, bool showGauge)
    {
        // In a siege the colour of the character's siege party serves for both name and guild,
        // whatever the battle state. Bots, and characters in other scenes, get the battle pair in
        // Battle, Battle_Manual or Limited and the plain enemy pair otherwise.
        if (enemy is CharacterObject && Scene.IsSiegeWarScene())
        {
            var color = SiegeManager.instance.GetColorBySiegePlayParty(SiegeManager.instance.GetSiegePlayPartyType(enemy.GuildNumber));
            SettingForEnemyRealmPlayer(difficulty, showGauge, color, color);
        }
        else if (enemy.Controllers.BattleStateController.BattleState is BattleStateTypes.Battle or BattleStateTypes.Battle_Manual or BattleStateTypes.Limited)
        {
            SettingForEnemyRealmPlayer(difficulty, showGauge, m_ColorNameEnemyRealmBattle, m_ColorGuildEnemyRealmBattle);
        }
        else
        {
            SettingForEnemyRealmPlayer(difficulty, showGauge, m_ColorNameEnemyRealm, m_ColorGuildEnemyRealm);
        }
    }

    /// <summary>
    /// Colours, gauge and hard mark are all written each time, so nothing set for a former relation
    /// lingers.
    /// </summary>
    private void ApplySetting(Color name, Color bar, bool showGauge, bool isHard)
    {
        m_uiGaugeText.Paint(name);
        m_uiGaugeFront.Color = bar;
        SetActiveGaugeBack(showGauge);
        SetActiveGaugeFront(showGauge);
        SetActiveIconHard(isHard);
    }

    /// <summary>The guild's colour and the league's icon.</summary>
    private void ApplyStanding(Color guild, OBJECT_TYPE type)
    {
        m_uiGuildText.Color = guild;
        var data = m_owner is CharacterObject character ? character.CharacterData : null;
        var isShown = IsShowTierIcon(type, data);
        SetActiveIconTier(isShown);
        if (!isShown)
            return;

        // IsShowTierIcon has ruled out a null choice and a league of 0, so whatever is not
        // COLOSSEUM here is ARENA.
        ArenaLeagueData? league = ShownLeague(type, data!) == E_TIER_ICON_SHOW_TYPE.COLOSSEUM
            ? ArenaColosseumLeagueDataTableAdapter.instance.Get((int)data!.ArenaColosseumLeague)
            : ArenaPVPLeagueDataTableAdapter.instance.Get((int)data!.ArenaPvpLeague);
        var realm = type == OBJECT_TYPE.SELF ? m_owner!.Realm : (E_REALM?)data.Record?.Realm;
        // HOLLIN gets the A icon; any other realm, or an unknown one, gets the E icon.
        if (league is not null)
            SetSprite(m_IconTier, realm == E_REALM.HOLLIN ? league.LeagueIconSmallA : league.LeagueIconSmallE);
    }
}
