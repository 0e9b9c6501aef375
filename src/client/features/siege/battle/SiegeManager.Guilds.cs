/*
 * Keeps the status of the four places of a siege and answers from it who owns what, in which
 * colour it is shown and who commands. The Set methods take what the server sends, write it into
 * GuildStatuses first and only then call the listeners, so that these read the new values.
 * Commander marks are kept per character: CheckCommanderEffect puts them on, OnCharacterRemoved
 * takes them off, and both serve SetCommander as well as characters who come and go. ClearGuilds
 * empties the places for the next siege.
 */
using Engine;
using static SiegePlayParty;

// The four guilds: whom the places belong to, their colours, and their commanders.
public sealed partial class SiegeManager
{
    private const int Places = 4;

    /// <summary>The marks of the commanders who are there.</summary>
    private readonly Dictionary<CharacterObject, List<EffectObjectRequest>> m_CommanderEffects = [];
    /// <summary>
    /// INVALID means not found yet, and each read of the property then searches again, so a read
    /// before the guild statuses arrive has no lasting effect. A place once found is kept until
    /// ClearGuilds.
    /// </summary>
    private SiegePlayParty m_MySiegePlayPartyType = INVALID;

    public static Color ColorMyGuild { get; } = Color.FromRgb(0x22E3AF);
    public static Color ColorAttackOtherGuild { get; } = Color.FromRgb(0xFF9F2E);
    public static Color ColorEnemyGuild { get; } = Color.FromRgb(0xFF2E2E);

    /// <summary>By <see cref="SiegePlayParty"/>.</summary>
    public SiegeGuildStatus[] GuildStatuses { get; } = new SiegeGuildStatus[Places];

    public XAction<SiegeManager> OnSiegeGuildStatusReceivedCallback { get; } = new();
    public XAction<SiegeManager> OnSiegeGuildWarPointReceivedCallback { get; } = new();
    public XAction<SiegeManager> OnSiegeMyGuildResurrectTicketAmountReceivedCallback { get; } = new();

    /// <summary>With the guild and its new commander's character number.</summary>
    public XAction<long, long> OnCommanderChanged { get; } = new();

    /// <summary>All zeros without a place.</summary>
    public SiegeGuildStatus MyGuildStatus => MySiegePlayPartyType == INVALID ? default : GuildStatuses[(int)MySiegePlayPartyType];

    public SiegePlayParty MySiegePlayPartyType
    {
        get
        {
            // An empty place has no guild either, and he may join one before he comes to its siege.
            if (m_MySiegePlayPartyType == INVALID && Player is var player && player.Exists() && player.GuildNumber != 0)
                m_MySiegePlayPartyType = GetSiegePlayPartyType(player.GuildNumber);
            return m_MySiegePlayPartyType;
        }
    }

    private static CharacterObject? Player => CharacterManager.instance is var characters && characters.Exists() ? characters.Player : null;

    /// <summary>
    /// The index in GuildStatuses is the place itself: a guild at index 2 gives the place numbered
    /// 2. No match gives -1, which has to be the number of INVALID. Guild number 0 would match an
    /// empty place, so it has to be ruled out before the call.
    /// </summary>
    public SiegePlayParty GetSiegePlayPartyType(long guildNum) => (SiegePlayParty)Array.FindLastIndex(GuildStatuses, status => status.guildNo == guildNum);

    /// <param name="objectID">A row of the object's table, as for the core.</param>
    public SiegePlayParty GetSiegePlayPartyByObejctID(int objectID) =>
        CurrentSiegeMapRuleData is { } rule && (rule.CoreInteractObjIndex == objectID || rule.DefenseAidMobIndex.Contains(objectID)) ? DEFENSE : INVALID;

    public SiegePlayParty GetCampSiegePlayPartyByObejctID(int objectID) => CurrentSiegeMapRuleData?.CoreInteractObjIndex == objectID ? DEFENSE : INVALID;

    /// <param name="fieldMobIDInServer">The server's number of the object on its map: a weapon's or a camp's.</param>
    public SiegePlayParty GetSiegePlayPartyByFieldMobIDInServer(uint fieldMobIDInServer) =>
        SiegeControllableObjectActivateDataTable.instance.Get((int)fieldMobIDInServer)?.SiegeRealm ?? GetCampSiegePlayPartyByFieldMobIDInServer(fieldMobIDInServer);

    public SiegePlayParty GetCampSiegePlayPartyByFieldMobIDInServer(uint fieldMobIDInServer) => CurrentSiegeMapRuleData is not { } rule ? INVALID
        : fieldMobIDInServer == rule.AttackCampMobIndex1 ? ATTACK_1
        : fieldMobIDInServer == rule.AttackCampMobIndex2 ? ATTACK_2
        : fieldMobIDInServer == rule.AttackCampMobIndex3 ? ATTACK_3
        : INVALID;

    /// <summary>As the player sees that place.</summary>
    public Color GetColorBySiegePlayParty(SiegePlayParty party) =>
        party == INVALID ? ColorEnemyGuild
        : party == MySiegePlayPartyType ? ColorMyGuild
        : party == DEFENSE || MySiegePlayPartyType == DEFENSE ? ColorEnemyGuild
        : ColorAttackOtherGuild;

    public void SetSiegeWarStatus(SC_SiegeWarStatus packet)
    {
        // Places beyond the end of the packet's list get a zeroed status instead of keeping their
        // former guild. DEFENSE has to be the highest place, since the loop fills those below it.
        for (var i = 0; i < (int)DEFENSE; i++)
            GuildStatuses[i] = packet.attackerStatus.ElementAtOrDefault(i);
        GuildStatuses[(int)DEFENSE] = packet.defenseStatus;
        OnSiegeGuildStatusReceivedCallback.DoEach(this);
        UpdateSpecialSkill();
    }

    public void SetSiegeWarPoint(SC_SiegeWarPoint packet)
    {
        // A guild without a place changes nothing, but the listeners are still called. The values
        // are written into the array element itself, since the status is a value type and a copy
        // would lose them.
        if (Array.FindIndex(GuildStatuses, status => status.guildNo == packet.guildNo) is >= 0 and var place)
            (GuildStatuses[place].siegeLevel, GuildStatuses[place].siegePointAccum) = (packet.level, packet.pointAccum);
        OnSiegeGuildWarPointReceivedCallback.DoEach(this);
        UpdateSpecialSkill();
    }

    public void SetSiegeMyGuildResurrectTicketAmount(SC_SiegeWarResurrectTicketAmount packet)
    {
        if (MySiegePlayPartyType != INVALID)
            GuildStatuses[(int)MySiegePlayPartyType].resurrectTicket = packet.ticketAmount;
        OnSiegeMyGuildResurrectTicketAmountReceivedCallback.DoEach(this);
    }

    public void SetCommander(long guildNumber, long commanderCharacterNumber)
    {
        if (Array.FindIndex(GuildStatuses, status => status.guildNo == guildNumber) is not (>= 0 and var place))
            return;

        // Looked up before the number is overwritten, because afterwards nothing here tells who
        // led before. When 7 hands over to 9, 7 is found here, 9 is stored, 7 loses his mark and 9
        // gets one if he is present.
        var former = CharacterManager.instance.GetCharacterObject(GuildStatuses[place].commanderCharNo);
        GuildStatuses[place].commanderCharNo = commanderCharacterNumber;
        if (guildNumber == MyGuildStatus.guildNo && commanderCharacterNumber != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
            RecallCoolRemainTime = null;
        if (former.Exists() && former.CharacterData.CharacterNumber != commanderCharacterNumber)
            OnCharacterRemoved(former);
        CheckCommanderEffect(CharacterManager.instance.GetCharacterObject(commanderCharacterNumber));
        OnCommanderChanged.DoEach(guildNumber, commanderCharacterNumber);
    }

    private static void UpdateSpecialSkill()
    {
        if (Player is var player && player.Exists())
            player.Controllers.ActiveSkillController.UpdateSiegeSpecialize();
    }

    private void InitialCommanderEffect()
    {
        // The player is checked on his own because the loop takes other players only. This pass is
        // for those already present; OnCharacterCreated covers later arrivals.
        CheckCommanderEffect(Player);
        foreach (var other in CharacterManager.instance.CharacterList)
        {
            if (other.Exists() && other.IsOtherPlayer)
                CheckCommanderEffect(other);
        }
    }

    /// <summary>A commander wears the mark of his place.</summary>
    private void CheckCommanderEffect(CharacterObject? character)
    {
        if (!character.Exists() || m_CommanderEffects.ContainsKey(character))
            return;

        var number = character.CharacterData.CharacterNumber;
        // Number 0 is a place without a commander and must not match. Somebody who commands no
        // guild gets -1, and the method ends when no row is found for it.
        var place = Array.FindIndex(GuildStatuses, status => status.commanderCharNo != 0 && status.commanderCharNo == number);
        if (SiegeRealmDataTable.instance.Get(place) is not { } row || EffectExpressionDataTable.instance.Get(row.CommanderEffect) is not { } effect)
            return;

        // The requests are stored so that OnCharacterRemoved can take off exactly these effects.
        // OfType drops any that are null.
        m_CommanderEffects.Add(character, [.. effect.EffectAttachDatas.Select(part => EffectManager.instance.CreateEffectAsync(
            new EffectCreateParam(part.EffectAssetName, character, character.Owner).SetOffset(part.Offset)
                .SetOption(CreateOptions.Link | CreateOptions.IgnoreConfig | CreateOptions.EnsureCreation | CreateOptions.CreateRequest))).OfType<EffectObjectRequest>()]);
    }

    private void OnCharacterCreated(CharacterObject character) => CheckCommanderEffect(character);

    private void OnCharacterRemoved(CharacterObject character)
    {
        // Also called by SetCommander, for a character who stays on the field but loses his post.
        // Someone without a mark is passed over.
        if (!m_CommanderEffects.Remove(character, out var requests))
            return;
        foreach (var request in requests)
            EffectManager.instance.RemoveUsing(request, character);
    }

    private void ClearGuilds()
    {
        m_MySiegePlayPartyType = INVALID;
        Array.Clear(GuildStatuses);
        m_CommanderEffects.Clear();
        RecallCoolRemainTime = null;
        // Listeners are dropped as well, so whoever wants to hear of the next siege has to
        // subscribe again after this.
        OnSiegeGuildStatusReceivedCallback.Clear();
        OnSiegeGuildWarPointReceivedCallback.Clear();
        OnSiegeMyGuildResurrectTicketAmountReceivedCallback.Clear();
    }
}
