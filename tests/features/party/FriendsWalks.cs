/*
 * Checks that a friend's call, accepted on the result screen of one contest, leads the player into
 * the next. FollowCall starts in a field, accepts a first call, lets the contest run to its end,
 * then accepts a call to the hunt and leaves the result. Call plays both sides: the friend's
 * client asks and starts, the player's screens accept.
 */
using Engine;
using Server;
using Tests.Server;
using static E_MATCH_TYPE;

namespace Tests;

/// <summary>Friends who go on from one contest to the next.</summary>
public sealed class FriendsWalks
{
    private const int Hunt = 7601, Lobby = 1004;

    /// <summary>
    /// The first name that is in sight wins, so the order decides if two of them show at once.
    /// </summary>
    private static readonly string[] WaysOut = ["Out", "Ok", "DimensionRaidClose"];

    private static readonly MatchArgument NextHunt = new() { matchType = GENOCIDE_DUNGEON_MATCH, mapIndex = Hunt };

    [Theory]
    [InlineData("battlefield")]
    [InlineData("skirmish")]
    [InlineData("hunt")]
    [InlineData("dimension")]
    public void A_call_to_the_next_contest_leads_there_from_the_result(string contest) => Walk.Run(FollowCall, contest);

    private static void FollowCall(string name)
    {
        MatchArgument match = name switch
        {
            "battlefield" => new() { matchType = BATTLE_FIELD_MATCH, mapIndex = 8001 },
            "skirmish" => new() { matchType = SIEGE_SKIRMISH_MATCH, mapIndex = 8701 },
            "dimension" => new() { matchType = DIMENSION_RAID_MATCH, mapIndex = 4801 },
            _ => NextHunt,
        };
        // The dimension contest is entered from the lobby map, the others from the meeting place
        // in the field.
        GivenCharacter hero = name == "dimension" ? new() { Level = 24, Map = Lobby } : new() { Level = 24, Position = PartySteps.MeetingPlace };
        using var walk = Walk.InField(hero);
        if (name == "skirmish")
            SiegeSkirmishWalks.Open(walk);
        var mate = walk.Meet("Aldis", hero);
        walk.AcceptInvitationOf(mate, "Aldis");
        Call(walk, mate, match);
        if (name == "battlefield")
        {
            // This contest does not take the player in at once; he waits in a line and has to
            // press as soon as the button is usable.
            var queue = walk.Await<UI_BattleField_WaitingLines>();
            walk.Await(() => queue._MaximizeObj.m_EnterButton.IsUsable, "a place");
            walk.Press(queue._MaximizeObj.m_EnterButton);
        }

        // The friend stays at home.
        walk.AwaitMap(match.mapIndex);
        mate.Client.Ask<SC_MatchCancel>(new CS_MatchCancel());
        walk.Await(static () => SceneManager.instance.IsFightOn, "the fight", seconds: 40);
        walk.StepSeconds(4);
        walk.Await(() => ContestCourse.HasCome(walk, ContestCourse.All[name].Phases[^1]), "the end");
        var wayOut = "";
        // The condition also stores what it finds: the name stays in wayOut for the tap below, and
        // an empty string means nothing yet.
        walk.Await(() => (wayOut = WaysOut.FirstOrDefault(walk.Sees) ?? "") != "", "the result", seconds: 30);
        walk.StepSeconds(1);
        Call(walk, mate, NextHunt);
        walk.StepSeconds(1);
        walk.Keep("Called");
        // Neither the Japanese nor the Korean wording for "in so many seconds" may be on the
        // screen, so no countdown is shown beside the call.
        Assert.DoesNotMatch("秒後|초 뒤", Walk.Tree());
        walk.Tap(wayOut);
        walk.Await<UI_BMessageBox>();
        walk.Tap("m_uiButtonCancel");
        walk.Await(static () => SceneManager.instance.CurrentScene?.SceneID == Hunt && IndunManager.instance.GenocideDungeonFieldState == FIELD_STATE.GENOCIDE_DUNGEON_PLAY, "the next hunt", seconds: 40);

        // The old result leads nobody out of it.
        walk.StepSeconds(15);
        // A hunt is called from a hunt, too, so the scene alone can't tell the new one from the
        // old; hence the field state is asked for above.
        Assert.Equal(Hunt, SceneManager.instance.CurrentScene?.SceneID);
    }

    /// <summary>He comes along.</summary>
    private static void Call(Walk walk, Mate mate, MatchArgument match)
    {
        var key = mate.Client.Ask<SC_RequestManualMatch>(new CS_RequestManualMatch { matchArgument = match, listParty = [PartySteps.OwnNumber] }).joinKey;
        switch (match.matchType)
        {
            case SIEGE_SKIRMISH_MATCH:
                walk.Tap(walk.Await<UI_SiegeSkirmish_Invite>().m_Specialize[2]);
                walk.Tap("ComeAlong");
                break;
            case GENOCIDE_DUNGEON_MATCH:
                var question = walk.Await<UI_BMessageBox_PartyInvite_Preset>();
                walk.StepSeconds(0.5);
                walk.Tap(question.m_Data.m_OkBtn);
                walk.Await<UI_GenocideDungeonEnterRecv>();
                walk.Tap("Join");
                break;
            default:
                walk.Await<UI_BMessageBox>();
                walk.StepSeconds(0.5);
                walk.Tap("m_uiButtonOk");
                break;
        }
        // Starts only after the player's acceptance, with the key that the request returned.
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_StartManualMatch>(new CS_StartManualMatch { joinKey = key, isAccept = true }).eResult);
    }
}
