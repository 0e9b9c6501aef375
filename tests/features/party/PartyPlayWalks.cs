/*
 * Walks one game client through the states and screens of battlefields, raids and party candidates
 * by feeding it made-up notices. A single test runs the steps of PartyPlay in order on one Walk,
 * with Bruna as the second player, so a step has to clear away any queue or invitation that would
 * disturb the next. Notices come through the server with Notify, or go straight to a packet
 * handler, manager or window where that is simpler to arrange. Screens need the walk to be stepped
 * before they show the effect.
 */
using BNLib;
using Engine;
using static PartyMatchingManager;
using static Tests.PartySteps;
using PlayState = PartyPlayManager.PartyPlayStateTypes;

namespace Tests;

/// <summary>What only the modes of play that the local server does not run would bring about: the test sends their notices.</summary>
public sealed class PartyPlayWalks
{
    private static PartyPlayManager Play => PartyPlayManager.instance;
    private static PartyMatchingManager Matching => PartyMatchingManager.instance;

    [Fact]
    public void Notices_of_raids_and_wars_lead_through_their_states_and_screens() => Walk.Run(PartyPlay);

    private static void PartyPlay()
    {
        using var walk = Walk.InField(new() { Level = 20, Position = MeetingPlace });
        var other = walk.Meet("Bruna");
        QueueForBattlefield(walk);
        GatherForBattlefield(walk, other);
        WaitForRaid(walk);
        GatherForDimensionRaid(walk, other);
        KeepCandidates(walk, other);
        MeterDamage(walk, CharacterManager.instance.GetCharacterObject(other.Number)!);
    }

    /// <summary>
    /// Sends to the first player in the world, which is the walker because he enters before Bruna.
    /// The three steps let the client take in the notice, so a caller can assert right afterwards.
    /// </summary>
    private static void Notify(Walk walk, Packet notice)
    {
        walk.Server.Run(world => world.Players[0].Send(notice));
        walk.Step(3);
    }

    private static void QueueForBattlefield(Walk walk)
    {
        Notify(walk, new SC_BattleFieldMatchingStart());
        Notify(walk, new SC_BattleFieldMatchingResult { result = E_RESULT.FAILED });
        walk.Tap("m_uiButtonOk");
        Assert.False(Play.IsPartyPlay);

        Notify(walk, new SC_BattleFieldMatchingResult { result = E_RESULT.SUCCESSED });
        // The tick counts milliseconds and 10000 is the border: with 9999 left the player goes on
        // waiting, with 10000 he is invited and has ten seconds.
        Notify(walk, new SC_BattleFieldInvite { leftTimeTick = 9999 });
        Assert.Equal(PlayState.InviteWait, Play.PartyPlayState);
        Notify(walk, new SC_BattleFieldInvite { leftTimeTick = 10000 });
        Assert.Equal((PlayState.InviteBattleField, TimeSpan.FromSeconds(10)), (Play.PartyPlayState, Play.EnterAbleRemainTime - Play.EnterAbleRemainTimeView));

        var cancellations = 0;
        // The callback runs once and at once, but the state falls back to None only later.
        // Quarter-second frames get through that wait in fewer steps; the usual thirtieth is put
        // back for the steps that follow.
        Assert.True(Play.RequestPartyPlayCancel(() => cancellations++));
        Assert.Equal((1, false, true), (cancellations, Play.IsPartyPlay, Play.IsInviteBattleFieldCancel));
        walk.Frame = 0.25;
        walk.Await(() => Play.PartyPlayState == PlayState.None, seconds: 11);
        walk.Frame = 1 / 30.0;

        Notify(walk, new SC_PartyPlayKickMember { result = E_RESULT.FAILED_PARTY_PLAY_NOT_AUTH });
        walk.Confirm(TextEnum.Party_Error_Not_Auth);
    }

    private static void GatherForBattlefield(Walk walk, Mate other)
    {
        var own = CharacterManager.instance.GetSelectedCharacterObjectData()!;
        // The state is set by hand and the sync goes straight to its handler, past the server. The
        // walker fills a member's place and Bruna an invitee's, so the screen has both kinds to
        // show.
        Play.PartyPlayState = PlayState.PartyPlayReady;
        PacketFlow_PartyPlay.SC_PartyPlaySync(new()
        {
            result = E_RESULT.SUCCESSED,
            partyPlayInfo = new()
            {
                members = [new() { player = new() { userNo = own.UserNumber, charNo = own.CharacterNumber, charNick = own.CharacterNick, charIndex = (uint)own.CharacterTableIndex } }],
                invitees = [new() { player = new() { userNo = other.User, charNo = other.Number, charNick = "Bruna", charIndex = (uint)E_CHARACTER_INDEX.MAGE } }],
            },
        });
        walk.Await<UI_BattleField_PartyInvite>();
        walk.StepSeconds(0.3);
        walk.Keep("BattlefieldParty");
        // Ends the gathering, so that the raid queue does not start in the middle of a party play.
        Play.OnCanceledPartyPlayFromServer(false);
    }

    private static void WaitForRaid(Walk walk)
    {
        var raid = new MatchArgument { matchType = E_MATCH_TYPE.RAID_MATCH, mapIndex = 4301 };
        // Lies 25 before the server's clock, so the waiting bar opens on a wait that is already
        // under way.
        var since = walk.Server.Run(world => world.Clock.Epoch) - 25;
        Notify(walk, new SC_MatchingNotify { result = E_RESULT.SUCCESSED, joinKey = 7, matchArgument = raid, currentMemberCount = 2, maxMemberCount = 8, firstPlayerMatchingStartTime = since });
        walk.Await<UI_PartyMatchWaiting>(bar => bar.m_RaidInfoMatchReady.IsLive);
        walk.StepSeconds(0.3);
        walk.Keep("RaidQueue");

        // An invitation with another key must not displace the queue: key 7 stays and 8 is
        // ignored.
        Notify(walk, new SC_InviteManualMatch { joinKey = 8, matchArgument = raid });
        Assert.Equal((PartyMatchingStateTypes.WaitMatchResult, 7), (Matching.PartyMatchingState, Matching.JoinKey));

        // The result crosses the player's cancel, as does the invitation that follows it into a dimension raid.
        walk.Server.Run(world =>
        {
            world.Players[0].Send(new SC_MatchResult { matchArgument = raid, joinKey = 9, isSameServer = true });
            world.Players[0].Send(new SC_DimensionRaidInvite { ruleIndex = 4801, joinKey = 9, masterNick = "", isFirstInvite = true });
        });
        // Both notices are sent but the walk has not been stepped, so the cancel comes before the
        // client handles them. Notify would not do here, since it steps the walk. Afterwards no
        // countdown, waiting bar or box may be seen.
        Matching.RequestPartyMatchCancel();
        walk.StepSeconds(0.3);
        Assert.False(Matching.IsPartyMatching || walk.Sees(nameof(UI_PartyEnterCountDown)) || walk.Sees(nameof(UI_PartyMatchWaiting)) || walk.Sees(nameof(UI_BMessageBox)));
    }

    private static void GatherForDimensionRaid(Walk walk, Mate other)
    {
        var own = CharacterManager.instance.GetSelectedCharacterObjectData()!;
        var invited = new PartyPlayer { userNo = other.User, charNo = other.Number, charNick = "Bruna", charIndex = (uint)E_CHARACTER_INDEX.MAGE };
        // Filled by hand in place of a raid on the server. The window expires after 2 seconds and
        // Bruna's invitation after 20, so it is the former that closes the window at the end.
        var window = UIManager.instance.New<UI_WaitPartyInviteResponse>();
        window.SetMaxUserCount(4);
        window.SetRule(new() { MapIndex = 4301 });
        window.UpdateOrAddMember(new() { player = new() { userNo = own.UserNumber, charNick = own.CharacterNick, charIndex = (uint)own.CharacterTableIndex } });
        window.UpdateOrAddRequest(new() { player = invited, invitieExpiredEpochTime = walk.Server.Run(world => world.Clock.Epoch) + 20 });
        window.SetMaster(own.UserNumber);
        window.ResetInviteCooldown();
        window.SetExpireTime(2);
        walk.StepSeconds(0.4);
        walk.Keep("DimensionRaid");
        // An open request does not count as a member, hence 1/4. Her acceptance, raised below as
        // an event, makes it 2/4.
        Assert.Equal(("1/4", true, false), (window.m_MemberCount.Text, window.CanEnter, window.CanInvite));

        Play.OnRecvPartyInviteResult.DoEach(PartyRule.DIMENSION_RAID, new() { userNo = other.User, isAccept = true, newMember = new() { player = invited } });
        Assert.Equal("2/4", window.m_MemberCount.Text);
        walk.Await(() => !window.Exists(), seconds: 3);
    }

    private static void KeepCandidates(Walk walk, Mate other)
    {
        var parties = PartyManager.instance;
        // Corin is on another map, so he can be found among the friends but not among the players
        // of the field, which keeps the two tabs apart.
        var away = walk.Meet("Corin", new() { Level = 9, Map = 1003 });
        KeepAway();
        walk.Server.Run(world => world.Players[0].Character.State<FriendLists>().Friends.Add(new(away.Number)));

        var popup = UIManager.instance.New<UI_PartyInvitePopup>();
        popup.SetPartyInviteUI();
        walk.StepSeconds(0.4);

        // He stays chosen while the list is fetched anew.
        walk.Tap("m_SelectBtn");
        PacketFlow_Friend.Send_CS_FriendMemberList(bForce: true);
        walk.StepSeconds(0.4);
        walk.Tap("Remove");

        // He is marked among the friends too.
        walk.Tap("m_DelSimplePartyBtn");
        walk.Tap("m_uiButtonOk");
        Assert.False(walk.Sees("m_DelSimplePartyBtn"));
        // Corin was just taken off the list and is put back, so that with Bruna it holds two and
        // the removal further down leaves one.
        KeepAway();
        walk.Press(popup.m_tabButtons[(int)UI_PartyInvitePopup.UITabType.FieldPlayers]);
        walk.StepSeconds(0.4);
        walk.Keep("Candidates");
        walk.Tap("m_AddSimplePartyBtn");
        Assert.True(parties.IsSimplePartyMember(other.Number));
        Assert.False(walk.Sees("m_AddSimplePartyBtn"));

        walk.Tap("m_DelSimplePartyBtn");
        walk.Tap("m_uiButtonOk");
        Assert.Single(parties.SimplePartyList);

        // A friend stays chosen when he is no candidate any more.
        walk.Press(popup.m_tabButtons[(int)UI_PartyInvitePopup.UITabType.Friend]);
        walk.StepSeconds(0.4);
        walk.Tap("m_SelectBtn");
        walk.Press(popup.m_tabButtons[(int)UI_PartyInvitePopup.UITabType.FieldPlayers]);
        walk.StepSeconds(0.4);
        walk.Tap("ClearCandidates");
        walk.Confirm(TextEnum.UI_SIMPLEPARTY_04);
        Assert.Equal(1, popup.m_TargetUserScrollview.ItemCount);
        popup.Close();

        // Adds him by his numbers alone, then waits until the client also knows his name and that
        // he is connected.
        void KeepAway()
        {
            parties.AddSimpleParty(away.User, away.Number);
            walk.Await(() => parties.FindSimpleParty(away.Number) is { CharacterNick: "Corin", isConnected: true }, seconds: 2);
        }
    }

    private static void MeterDamage(Walk walk, CharacterObject other)
    {
        var meter = UIManager.instance.New<UI_PartyStatusDamage>();
        meter.AddCharacter(other);
        meter.AddCharacter(walk.Player);

        // A figure of the player in a screen is not he.
        var figure = CharacterManager.instance.CreateCharacter(walk.Player.CharacterData, CharacterTypes.FieldPreview, highQualityModel: true, loadPartyObj: false)!;
        CharacterManager.instance.DestroyCharacter(figure.Owner, destroyParts: true);
        Assert.All(meter.m_partyStatusGrid.GetAllBelow<UI_PartyStatusDamageItem>(), static item => Assert.Equal(0, item.m_myGauge.UIGaugeFront.Amount));
        meter.OnAttack(walk.Player, other, 250.5f);
        var status = walk.Await<UI_PartyStatus>();
        status.AddCharacter(walk.Player);
        status.AddCharacter(other);
        walk.StepSeconds(0.3);
        // Two characters were added, but one row comes of it.
        var row = Assert.Single(status.m_partyStatusGrid.GetAllBelow<UI_PartyStatusItem>());
        walk.Tap(row);
        walk.Keep("Meter");
        // A single hit of 250.5 is the whole damage so far, hence a share of 100%.
        Assert.Equal(["250.5(100%)", "250.5(100%)"], meter.m_partyStatusGrid.GetAllBelow<UI_PartyStatusDamageItem>().Select(item => item.m_gaugeText.Text));
        // The name area has to vanish by itself within three seconds of the tap.
        walk.Await(() => !row.NameArea!.Active, seconds: 3);
    }
}
