/*
 * Fills the plate with what its actor calls for, on each refresh that UpdateUIGauge lets through.
 * UpdateContent picks a method by the actor's type; these write health, name, guild and title,
 * then work out the relation to m_Player and choose a Setting method for colours and marks.
 * Without the player's BattleStateController, monsters, bots and characters keep their former
 * colours. UpdatePower and UpdateGuildHallKillCount run beside this and remember the value last
 * written, so that unchanged text is not formatted again.
 */
using System.Globalization;
using Engine;
using ReviseTypes = CommonConfigData.ReviseTypes;

// What the plate says about each kind of actor.
public sealed partial class UI_GaugeMonster
{
    private const string MonsterLog = "[UI_Gauge_PlayMonster1]";
    private const string CharacterLog = "[UI_Gauge_PlayMonster2]";

    /// <summary>
    /// What m_textPower now reads, whoever the actor was, so it need not be cleared when the plate
    /// changes hands. The power of -1 makes a first (0, null) differ and be written.
    /// </summary>
    private (long Power, string? Tint) shownPower = (-1, null);
    private int shownKills;

    /// <returns>Whether the actor is a boss.</returns>
    private bool UpdateContent(LivingObject actor, bool showGauge)
    {
        switch (actor)
        {
            case MonsterObject monster:
                return UpdateMonster(monster, showGauge);
            case ControllableObject vehicle:
                UpdateControllableObject(vehicle);
                break;
            case CharacterObject character:
                UpdateCharacter(character, showGauge);
                break;
            case BotObject bot:
                UpdateBot(bot, showGauge);
                break;
        }
        return false;
    }

    private bool UpdateMonster(MonsterObject monster, bool showGauge)
    {
        var data = monster.MonsterData;
        var isGenocide = Scene.IsGenocideDungeonScene();
        m_uiGaugeText!.Tags = isGenocide;
        // Health and name go in before the checks below, so they stay current even when the record
        // or the player is missing.
        SetPlain(monster);
        if (!data.Record.IsNotNull || FindPlayerRelations(MonsterLog) is not { } relations)
            return false;

        var player = m_Player!.CharacterData;
        var difficulty = isGenocide ? CommonConfigData.GetReviseTypeWithBuff(player, data) : CommonConfigData.GetReviseType(player, data);
        var isOfRealm = monster.Realm is E_REALM.TARSK or E_REALM.HOLLIN;
        SetAttributeIcon(data.Record.AttributeIcon);
        // Both kinds of boss count only outside the two realms: a FIELD_BOSS of TARSK goes on to
        // the realm colours below, while one of another realm returns true here and is given no
        // colours.
        if (!isOfRealm && monster.MobType is E_MOB_TYPE.BOSS or E_MOB_TYPE.FIELD_BOSS)
            return true;

        if (relations.IsFriendRelationWith(monster))
            SettingForFriendRealmMonster(ReviseTypes.Easy, showGauge);
        else if (isOfRealm)
            SettingForEnemyRealmMonster(difficulty, showGauge);
        else
            SettingForMonster(difficulty, showGauge);
        return false;
    }

    private void UpdateControllableObject(ControllableObject vehicle)
    {
        if (vehicle.IsPlayer())
        {
            SetVisibleTo(false);
            return;
        }

        var rider = vehicle.Player;
        // Without a player the vehicle is no friend, hence red. Its gauge depends on the rider,
        // not on the target: an empty vehicle shows none.
        var isFriend = m_Player.Exists() && vehicle.Controllers.BattleStateController.IsFriendRelationWith(m_Player);
        SettingForControllableObject(rider.Exists(), isFriend);
        SetBoadingPlayerName(rider.Exists(), rider.Exists() ? rider.Name : "", isFriend ? Green : Red);
        SetPlain(vehicle);
    }

    private void UpdateBot(BotObject bot, bool showGauge)
    {
        SetPlain(bot);
        if (bot.BotData.Record is not { } record || FindPlayerRelations(MonsterLog) is not { } relations)
            return;

        var difficulty = CommonConfigData.GetReviseType(m_Player!.CharacterData, bot.BotData);
        // The first match wins. A squad member keeps the party look whatever its realm, a bot
        // outside the two realms looks like a monster, and in town the rest are shown as friends.
        if (PartyManager.instance.IsPlayerSquadMember(bot))
            SettingForPartyMemberPlayer(showGauge);
        else if ((E_REALM)record.Realm is not (E_REALM.TARSK or E_REALM.HOLLIN))
            SettingForMonster(difficulty, showGauge);
        else if (relations.IsFriendRelationWith(bot) || Scene.IsTownScene())
            SettingForFriendRealmPlayer(true);
        else
            SettingForEnemy(bot, difficulty, showGauge);
    }

    private void UpdateCharacter(CharacterObject character, bool showGauge)
    {
        var data = character.CharacterData;
        SetTitle(data.TitleIndex > 0 && !Scene.IsBattleFieldScene() ? data.CharacterTitleData : null);
        // The title is already set when this gives up. The rest needs both sets of controllers,
        // because SettingForEnemy reads the character's own BattleState.
        if (FindPlayerRelations(CharacterLog) is not { } relations || !HasControllers(character))
            return;

        Initialize(data.Health.Value, data.MaxHealth.Value);
        GaugeText = data.CharacterNick;
        SetIconReconnecting(character.IsNetPlayerReconnecting);
        if (PartyManager.instance.GetSquad(character) is not { } squad)
            ClearPartyUI();
        else if (character == m_Player)
            SetFriendlyParty(squad, Configuration.ShowMyInfoPartyNum);

        if (character == m_Player)
        {
            // The player's own guild comes from UserDataStorage and obeys an option; others show
            // theirs whenever GuildNo is above 0.
            var guild = UserDataStorage.GuildInfo.Value;
            SettingForPlayer();
            SetGuildText(guild.IsJoinedGuild() && Configuration.ShowMyInfoGuild, guild.GuildDisplayName);
            return;
        }

        SetGuildText(data.GuildNo > 0, data.GuildDisplayName);
        if (PartyManager.instance.IsPlayerSquadMember(character))
            SettingForPartyMemberPlayer(showGauge);
        else if (relations.IsFriendRelationWith(character) || Scene.IsTownScene())
            SettingForFriendRealmPlayer(showGauge);
        else
            SettingForEnemy(character, CommonConfigData.GetReviseType(m_Player!.CharacterData, data), showGauge);
    }

    /// <summary>Health and name, without all that only players have.</summary>
    private void SetPlain(LivingObject actor)
    {
        var data = actor.LivingData;
        SetIconReconnecting(false);
        SetGuildText(false, "");
        Initialize(data.Health.Value, data.MaxHealth.Value);
        GaugeText = data.Name;
        SetTitle(null);
        ClearPartyUI();
    }

    /// <summary>
    /// Shows a character's power in two scenes only: the sum of the buffs in the genocide dungeon,
    /// attack plus defence on the battlefield. The cast to long before adding keeps 2,000,000,000 +
    /// 2,000,000,000 at 4,000,000,000 instead of wrapping. On the battlefield the icon is left
    /// alone, since OnStateChanged sets it there.
    /// </summary>
    private void UpdatePower(LivingObject actor)
    {
        if (actor is CharacterObject { CharacterData: var hunter } && Scene.IsGenocideDungeonScene())
        {
            SetPowerIcon(isBuffed: false);
            SetPowerText((long)hunter.TotalAttackBuff + hunter.TotalDefenseBuff, tint: null);
        }
        else if (actor is CharacterObject { CharacterData: var fighter } && Scene.IsBattleFieldScene())
        {
            var isFriend = m_Player.Exists() && m_Player.Controllers?.BattleStateController?.IsFriendRelationWith(actor) == true;
            SetPowerText((long)fighter.TotalAttack + fighter.TotalDefence, isFriend ? "#ffffff" : "#ff3a3a");
        }
        else
        {
            SetActive(m_goPower, false);
        }
    }

    private void SetPowerText(long power, string? tint)
    {
        SetActive(m_goPower, true);
        // The tint belongs to the comparison: a fighter whose relation changes at the same power
        // must still be repainted.
        if (shownPower == (power, tint))
            return;

        shownPower = (power, tint);
        var number = StringUtil.StringThousandsSeperate(power);
        m_textPower.Text = tint is null ? number : $"<color={tint}>{number}</color>";
    }

    /// <summary>
    /// A count of 0 hides the counter. As shownKills starts at 0, the first count above 0 differs
    /// and is written.
    /// </summary>
    private void UpdateGuildHallKillCount()
    {
        var kills = m_owner is CharacterObject character && Scene.IsGuildHallScene()
            ? GuildHallManager.instance.GetGuildHallKillCount(character.CharacterData.CharacterNumber)
            : 0;
        SetActive(m_GuildHallKillCountObject, kills > 0);
        if (kills != shownKills)
            m_GuildHallKillCountText.Text = (shownKills = kills).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// A result other than null also proves that m_Player exists, which is why callers then use it
    /// without a check. Otherwise the log names the first missing link between m_Player and its
    /// BattleStateController.
    /// </summary>
    private BattleStateController? FindPlayerRelations(string log)
    {
        if (m_Player.Exists() && m_Player.Controllers?.BattleStateController is { } relations)
            return relations;

        var missing = !m_Player.Exists() ? "m_Player" : m_Player.Controllers is null ? "m_Player.Controllers" : "m_Player.Controllers.BattleStateController";
        CrashReporter.instance.Log($"{log} {missing} is null");
        return null;
    }

    private static bool HasControllers(CharacterObject character)
    {
        if (character.Controllers?.BattleStateController is not null)
            return true;

        CrashReporter.instance.Log(character.Controllers is null
            ? $"{CharacterLog} targetObject.Controllers is null. m_characterType:{character.CharacterType}"
            : $"{CharacterLog} targetObject.Controllers.BattleStateController is null, m_characterType:{character.CharacterType}");
        return false;
    }
}
