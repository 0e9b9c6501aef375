/*
 * Extends Walk with the moves that party and matching walks have in common: bringing in a second
 * player, tapping, confirming a box and entering a match together. The second player is a thin
 * client on the walk's own server and is driven by direct requests, while the walker goes through
 * the screens. Both sides therefore have to be moved in turn, with time stepped in between.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>What the walks of parties and of matching both do.</summary>
internal static class PartySteps
{
    public static readonly Vector3 MeetingPlace = new(0, 0, -30);

    public static long OwnNumber => UserDataStorage.AccountInfo.Value.SelectedCharacterNumber;

    /// <summary>A second player of the walker's realm, who stands a few steps from the meeting place unless he is given a map.</summary>
    public static Mate Meet(this Walk walk, string name, GivenCharacter? character = null, float aside = 2)
    {
        var (client, given) = (new ThinClient(), character ?? new() { Class = E_CHARACTER_INDEX.MAGE, Level = 14 });
        // Without a map he stands at (2, 0, -28) by default. Name and serial are overwritten in
        // either case, so that Mate.Of can find him by name.
        client.Play(walk.Server, given with { Serial = name, Name = name, Position = given.Map == 0 ? MeetingPlace + new Vector3(aside, 0, 2) : given.Position });
        walk.StepSeconds(0.5);
        return Mate.Of(client, walk.Server, name);
    }

    public static void AwaitMap(this Walk walk, int map)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == map, seconds: 30);
        walk.AwaitField();
    }

    public static void Tap(this Walk walk, string widget)
    {
        walk.Press(widget);
        walk.StepSeconds(0.4);
    }

    public static void Tap(this Walk walk, Component widget)
    {
        walk.Press(widget);
        walk.StepSeconds(0.4);
    }

    public static void Confirm(this Walk walk, TextEnum message, params object[] values)
    {
        var box = walk.Await<UI_BMessageBox>();
        // Comparing the text with its values filled in makes sure that the expected box is the one
        // confirmed.
        Assert.Equal(message.Text(values), box.TextContents);
        walk.Tap(box.m_uiButtonOk);
    }

    public static void AcceptInvitationOf(this Walk walk, Mate master, string name)
    {
        Assert.Equal(E_RESULT.SUCCESSED, master.Invite(OwnNumber).result);
        walk.Confirm(TextEnum.Party_UI_Message_InviteParty, name);
    }

    /// <summary>From the choice of members until both are on their way. The mate accepts and goes in.</summary>
    public static void EnterTogether(this Walk walk, Mate mate, int map, E_INDUN_ENTRY_MODE mode)
    {
        // The caller must already have brought up the popup.
        walk.Await<UI_PartyInvitePopup>();
        walk.StepSeconds(1);
        walk.Keep("Members");
        walk.Tap("m_SelectBtn");
        walk.Tap("m_RequestButton");
        // This key belongs to the invitation. The mate has to accept with it before the walker
        // taps StartMatch.
        var key = mate.Client.Wait<SC_InviteManualMatch>().joinKey;
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_InviteResponseManualMatch>(new CS_InviteResponseManualMatch { joinKey = key, isAccept = true }).eResult);
        walk.Await<UI_PartyInviteResponse>();
        walk.StepSeconds(0.5);
        walk.Tap("StartMatch");
        // Entering takes the key of the match result, not that of the invitation. The walker's own
        // arrival is left for the caller to await.
        var request = new CS_IndunJoin { dwMapIndex = (uint)map, entryMode = mode, joinKey = mate.Client.Wait<SC_MatchResult>().joinKey };
        Assert.Equal(E_RESULT.SUCCESSED, mate.Client.Ask<SC_IndunJoin>(request).eResult);
        mate.Client.Ask<SC_HostLoadingComplete>(new CS_HostLoadingComplete());
    }
}
