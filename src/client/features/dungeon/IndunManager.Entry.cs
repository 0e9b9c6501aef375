using Engine;
using static DungeonText;
using MatchType = PartyMatchingManager.PartyMatchTypes;

// Entering alone, with a party, without playing, and again from the result.
public sealed partial class IndunManager
{
    /// <summary>The dungeon to look for a party for, once the player is back in the field.</summary>
    private int m_ReservedPartyIndunIndex;

    /// <summary>He has pressed for it; else the game repeats the run.</summary>
    private bool m_isRetryAsked;

    /// <summary>He passes the field on his way to another run.</summary>
    public bool IsRetrying => m_ReservedPartyIndunIndex != 0;

    private static PartyMatchingManager Matching => PartyMatchingManager.instance;

    /// <param name="preloadHandler">Called when the player is on his way.</param>
    /// <param name="onCompleteLoadHandler">Added to <see cref="SceneManager.OnSceneLoaded"/>; it takes itself off.</param>
    public void SingleDungeonEnter(int mapIndex, IndunEnterMethod enterMethod, Action? preloadHandler, XAction<SceneData>.Func? onCompleteLoadHandler)
    {
        var isPortal = enterMethod == IndunEnterMethod.BY_GAMEFIELD_PORTAL;
        if (RuleOf(mapIndex) is not { IndunType: IndunTypes.Single } rule)
        {
            if (isPortal)
                UI_BMessageLine.Show(TextEnum.Dungeon_NotForOnePlayer.Text());
            else
                Refuse(TextEnum.Dungeon_NotForOnePlayer);
            return;
        }

        var isFree = rule.ServesQuest;
        if (!isFree && !rule.HasTickets)
        {
            OfferTickets(rule);
        }
        else if (Matching.IsPartyMatching || SceneManager.instance.IsInfiltratingAlone)
        {
            // Who has stolen in with others has been asked about their quest.
            SceneManager.CancelMatchingFirst(Go);
        }
        else
        {
            preloadHandler?.Invoke();
            Go();
        }

        void Go()
        {
            (LastEntryType, IsLastEntryPortal) = (IndunEntryType.Single, enterMethod);
            if (isPortal && !isFree)
                UI_BMessageLine.Show(TextEnum.Dungeon_TicketsUsed.Text(rule.TicketCountPerEnter));
            SceneManager.instance.GoToNewRun(rule.RefMapIndex);
            if (onCompleteLoadHandler is not null)
                SceneManager.instance.OnSceneLoaded.Add(onCompleteLoadHandler);
        }
    }

    public void PartyDungeonEnter(int mapIndex, bool manualParty, Action? OnAutoMatchStart, bool isHolyWar)
    {
        var rule = RuleOf(mapIndex);
        var ticket = isHolyWar ? E_TICKET_TYPE.HOLY_DUNGEON : rule?.IsEvent == true ? E_TICKET_TYPE.EVENT_ELITE_DUNGEON : E_TICKET_TYPE.ELITE_DUNGEON;
        if (CheckPartyDungeonEnter(DungeonAccess.Realm, rule, manualParty, ticket))
            Match(MatchType.Indun, rule!, manualParty, OnAutoMatchStart);
    }

    public void GenocideDungeonEnter(int mapIndex, bool manualParty, StateData? buff)
    {
        var rule = RuleOf(mapIndex);
        if (!CheckPartyDungeonEnter(DungeonAccess.Realm, rule, manualParty, E_TICKET_TYPE.GENOCIDE_DUNGEON))
            return;
        (RefMapIndex, IsChatSupport) = (mapIndex, false);
        Match(MatchType.GenocideDungeon, rule!, manualParty, null);
        GenocideDungeonBuff = buff;
    }

    public void RaidPartyDungeonEnter(int mapIndex, bool manualParty)
    {
        var rule = RuleOf(mapIndex);
        if (rule is null)
        {
            Refuse(TextEnum.MESSAGE_IndunManager_06);
        }
        else if (!rule.HasTickets)
        {
            OfferTickets(rule);
        }
        else
        {
            IsChatSupport = false;
            Match(MatchType.DungeonPartyRaid, rule, manualParty, null);
        }
    }

    /// <summary>Clears a dungeon without playing it. The reply is the result.</summary>
    /// <returns>Whether it was asked for.</returns>
    public bool CompleteDungeonEnter(int mapIndex)
    {
        if (RuleOf(mapIndex) is not { } rule)
            return Refuse(TextEnum.Dungeon_NotForOnePlayer);
        if (!rule.HasClearTickets)
            return Refuse(TextEnum.Dungeon_NoClearTickets);
        if (!rule.HasTickets)
            return Refuse(TextEnum.Dungeon_NoTickets);
        LastEntryType = IndunEntryType.Complete;
        PacketFlow_Indun.Send_CS_IndunJoin((uint)rule.RefMapIndex);
        return true;
    }

    /// <summary>The player is told why not.</summary>
    public bool CheckPartyDungeonEnter(E_REALM realm, IndunRuleData? rule, bool manualParty, E_TICKET_TYPE ticket)
    {
        if (rule is not { IndunType: IndunTypes.Party or IndunTypes.GENOCIDE_DUNGEON or IndunTypes.HolyWar })
            return Refuse(TextEnum.MESSAGE_IndunManager_06);
        if (DungeonAccess.Tickets.GetCount(ticket) >= rule.TicketCountPerEnter)
            return rule.IsUnlocked || RefuseLocked(rule, realm, static group => TextEnum.Dungeon_NeedsQuest.Text(DungeonAccess.DescribeQuestGroup(group)));
        if (manualParty && ShopEntryType == IndunEntryType.Party)
            ShopEntryType = IndunEntryType.ManualParty;
        return OfferTickets(rule);
    }

    /// <summary>For a player who is away: the menus that led here would only hold him up at home.</summary>
    public void KeepMenusClosedAtHome() => IsLastEntryPortal = IndunEnterMethod.BY_GAMEFIELD_PORTAL;

    /// <returns>False when the player stays, and was told why.</returns>
    public bool RetryDungeonEnter(int mapIndex)
    {
        var rule = RuleOf(mapIndex);
        if (rule?.ShowingEntryInfo is { IsUsedUp: true })
            return Refuse(TextEnum.Dungeon_EntriesUsedUp);
        if (rule is { IsEvent: true } && !EventDungeonManager.instance.IsRunning(mapIndex))
            return Refuse(TextEnum.Dungeon_EventChanged);
        return LastEntryType switch
        {
            IndunEntryType.Party when rule?.IndunType != IndunTypes.Party => Refuse(TextEnum.MESSAGE_IndunManager_06),
            IndunEntryType.Party => rule!.HasTickets ? MatchFromField(mapIndex) : OfferTickets(rule),
            IndunEntryType.RaidParty when IndunRuleDataTable.instance.GetPartyRaidDataPair(mapIndex).PartyRaidData is null => Refuse(TextEnum.MESSAGE_IndunManager_06),
            IndunEntryType.RaidParty => rule is { HasTickets: true } ? MatchFromField(mapIndex) : Refuse(TextEnum.Dungeon_NoRaidTickets),
            IndunEntryType.Single when rule?.IndunType != IndunTypes.Single => Refuse(TextEnum.Dungeon_NotForOnePlayer),
            IndunEntryType.Single => rule!.HasTickets ? Reenter(mapIndex) : OfferTickets(rule),
            _ => true,
        };
    }

    /// <summary>Starts the matching of a retry. Those who came as a party go again as one when its leader calls them: a member is told so.</summary>
    public void OnSceneJoinComplete()
    {
        SceneManager.instance.OnSceneJoinComplete.Remove(OnSceneJoinComplete);
        using var intent = (m_isRetryAsked ? Intent.User : Intent.None).Resume();
        if (RuleOf(m_ReservedPartyIndunIndex) is { } rule)
            Match(MatchType.Indun, rule, manualParty: PartyManager.instance.PlayerParty is { MemberList.Count: > 1 }, null);
        m_ReservedPartyIndunIndex = 0;
    }

    /// <summary>The entry at a dungeon's gate goes on with the ticket that it has lacked.</summary>
    private bool OfferTickets(IndunRuleData rule)
    {
        if (rule.TicketProduct is not { } product)
            return Refuse(TextEnum.Dungeon_NoTickets);
        ShopManager.instance.ShowBuyPopup(product, false, whenBought: () =>
        {
            if (PacketFlow.TryGetScreen<UI_DungeonEnter>(out var gate) && gate.Owner.Active)
                gate.OnClick_Enter((int)ShopEntryType);
        });
        return false;
    }

    private static bool RefuseLocked(IndunRuleData rule, E_REALM realm, Func<int, string> describeQuestGroup) => Refuse(
        !rule.IsAvailableOnRealm(realm) ? TextEnum.Dungeon_NotOpen.Text()
        : !rule.MeetsLevel ? TextEnum.Dungeon_NeedsLevel.Text(rule.LevelCondition)
        : describeQuestGroup(rule.GetQuestGroupIndexCondition(realm)));

    private static void Match(MatchType type, IndunRuleData rule, bool manualParty, Action? onAutoMatchStart)
    {
        if (manualParty)
            Matching.StartManualMatchingUI(type, rule.RefMapIndex, rule.TicketCountPerEnter, 0, 0);
        else
            Matching.StartAutoMatch(type, rule.RefMapIndex, 0, onAutoMatchStart);
    }

    private bool MatchFromField(int mapIndex)
    {
        var scenes = SceneManager.instance;
        (m_ReservedPartyIndunIndex, m_isRetryAsked) = (mapIndex, Intent.IsOn);
        scenes.GoToNextScene(scenes.Sequence.GetLastField());
        scenes.OnSceneJoinComplete.Add(OnSceneJoinComplete);
        return true;
    }

    private static bool Reenter(int mapIndex)
    {
        PacketFlow.OnLeaveFieldComplete = () =>
        {
            ClientLoading.On_SC_JoinField_Common = (result, _) => SceneManager.instance.LoadOrRejoin(result, mapIndex, E_FIELD_JOIN_TYPE.REALM);
            ClientLoading.Send_CS_IndunJoin((uint)mapIndex);
        };
        PacketFlow.Send_PN_DisconnectHost();
        return true;
    }
}
