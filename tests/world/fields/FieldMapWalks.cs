/*
 * Plays the field map through five sessions: travel, other players, patrols, a monster that
 * appears at its hour, and the ground of a conflict. Each test opens its own field, works the map
 * through presses and clicks as a player would, and checks rows, markers and the tracing state of
 * FieldManager. Where time matters, the server's clock is advanced rather than waited for.
 * OpenMap, ClickOnMap, Rows and Arrive carry the steps that recur, and the first two also serve
 * other tests in the assembly.
 */
using System.Numerics;
using Brask.UI;
using Engine;
using Server;
using Tests.Presentation;
using Tests.Server;
using MarkerTypes = UI_FieldMap_Popup.MarkerTypes;

namespace Tests;

public class FieldMapWalks
{
    /// <summary>The ground of the conflicts over the Plain of Oaths.</summary>
    private const int Square = 14;
    /// <summary>
    /// Players are placed relative to Camp; offsets of 16 and 20 along z put novice and newcomer
    /// near each other.
    /// </summary>
    private static readonly Vector3 Camp = new(0, 0, -30), AtMeadowsEdge = new(4, 1, 20);

    [Fact]
    public void The_map_leads_to_a_place_through_a_portal_and_across_the_world() => Walk.Run(FieldMap);

    [Fact]
    public void The_map_lists_the_other_players_while_they_are_there() => Walk.Run(FieldMapUsers);

    [Fact]
    public void A_patrol_is_drawn_on_the_map_walked_and_stopped() => Walk.Run(FieldMapPatrol);

    [Fact]
    public void A_monster_of_its_own_kind_is_on_the_map_from_its_hour_on() => Walk.Run(FieldMapUnique);

    [Fact]
    public void The_ground_of_a_conflict_is_on_the_map_until_peace() => Walk.Run(FieldMapConflict);

    private static void FieldMapConflict()
    {
        using var walk = Walk.InField(new() { Level = 10, Map = 3001, Position = new(-62, 0.4f, 0) }, new() { HasConflicts = true });
        var map = OpenMap(walk);
        // The label is still hidden, so inactive objects have to be searched as well. It is found
        // once by the area's name and then watched while it goes on and off.
        var name = map.m_AreaPoints.GetAllBelow<UI_AreaRoutePoint>(inactiveToo: true)
            .Single(static label => label.m_AreaName.Text == AreaManager.instance.AreaNaming.GetName(AreaManager.instance.GetArea(Square)!));
        Assert.False(name.IsLive);

        // Goes to five minutes before the next conquest begins: with the clock at 12:00 and a
        // beginning at 20:00 it advances 7 h 55 min. The name and the marker are due in that time
        // of waiting already.
        walk.Server.Advance(walk.Server.Run(static world => world.Openings.All<ConflictData>()
            .First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == E_FIELD_CONFLICT.AREA_CONQUEST).Begin - world.Clock.Now)
            - TimeSpan.FromMinutes(5));
        walk.Await(() => name.IsLive, "the ground's name", seconds: 5);
        Assert.Single(map.m_MarkerController.GetUsingMarkers(MarkerTypes.ConflictConquestArea));
        walk.Keep("Awaited");

        // The remaining five minutes reach the beginning. The second of steps lets the server open
        // the conflict, since ConflictOn has to find one in the next line.
        walk.Server.Advance(TimeSpan.FromMinutes(5));
        walk.StepSeconds(1);
        // A thousand points for one realm bring the conflict to its end, without anybody having to
        // fight for them.
        walk.Server.Run(static world => Conflicts.ConflictOn(world.Players[0].Actor!.Host)!.Points[(int)E_REALM.HOLLIN] = 1000);
        walk.Await(() => !name.IsLive, "peace", seconds: 20);
        Assert.Empty(map.m_MarkerController.GetUsingMarkers(MarkerTypes.ConflictConquestArea));
    }

    private static void FieldMapUnique()
    {
        using var walk = Walk.InField(new() { Level = 30, Map = 3001, Position = new(-62, 0.4f, 0) });
        var map = OpenMap(walk);
        walk.Press("MonsterTab");
        // The empty list beforehand proves that the marker found below came with the half hour,
        // and was not there from the start.
        Assert.Empty(map.m_MarkerController.GetUsingMarkers(MarkerTypes.UniqueMonster));

        walk.Server.Advance(TimeSpan.FromMinutes(30));
        walk.Await(() => map.m_MarkerController.GetUsingMarkers(MarkerTypes.UniqueMonster).Any(), "the marker", seconds: 10);
        // Rows are read anew for each press, because the list may have been rebuilt in between.
        walk.Press(Rows(map)[0]);
        walk.Keep("There");
        walk.Press(Rows(map)[0].m_ButtonTrace);
        walk.Await(static () => !FieldManager.instance.IsTracing, "the arrival", seconds: 60);
        walk.Keep("Met");
    }

    private static void FieldMap()
    {
        using var walk = Walk.InField(new() { Level = 12 });
        var map = OpenMap(walk);
        // Who tries to pull the map is not sent anywhere.
        walk.Drag(map.m_ImageMap.Owner, new(40, 60));
        Assert.False(FieldManager.instance.IsTracing);

        // No way leads to either of the next two places. The click must be answered with a line of
        // text and must not set him walking.
        ClickOnMap(walk, map, new(-97, 0, 57));
        Assert.False(FieldManager.instance.IsTracing);
        walk.Await<UI_BMessageLine>();
        ClickOnMap(walk, map, new(-60, 0, 57));
        Assert.False(FieldManager.instance.IsTracing);
        walk.Keep("NoWay");

        var gate = new Vector3(0, 0, -12);
        ClickOnMap(walk, map, gate);
        Assert.Equal(UI_MapChaseIndicator.TextType.Moving, UI_MapChaseIndicator.GetUIType());
        walk.StepSeconds(2);
        // Steering by hand for half a second must not end the journey.
        walk.Hold(Key.W, 0.5);
        walk.Keep("Moving");
        walk.Await(() => !FieldManager.instance.IsTracing, "the arrival", seconds: 15);
        // Tracing also stops when a journey is broken off, so the distance to the gate is what
        // proves the arrival.
        Assert.InRange(Vector3.Distance(gate, walk.Player.Owner.Position), 0, 2.5);
        Assert.False(map.m_MarkerFlag.IsLive || UI_MapChaseIndicator.IsActive());

        walk.Press("MonsterTab");
        // Markers of elite monsters belong to this tab, and the check after the press on EtcTab
        // shows that they go with it.
        Assert.NotEmpty(map.m_MarkerController.GetUsingMarkers(MarkerTypes.EliteBossMonster));
        walk.Press(Rows(map)[0]);
        walk.Keep("Monsters");

        walk.Press("EtcTab");
        Assert.Empty(map.m_MarkerController.GetUsingMarkers(MarkerTypes.EliteBossMonster));
        var portal = MapObjectManager.instance.PortalEventObjects.Values.Single();
        // The marker has to lie where ToMap puts the portal's position in the world. Single also
        // requires that just one such marker is in use.
        Assert.Equal(
            UI_FieldMap_Popup.ToMap(portal.Owner.Position), map.m_MarkerController.GetUsingMarkers(MarkerTypes.PortalDungeonOn).Single().Box.Place);
        walk.Keep("Places");
        // Tracing from a row closes the map, unlike a click on the ground, and this portal takes
        // him on to map 1002.
        walk.Press(Rows(map).Single(row => row.m_TextItemName.Text == portal.RefMapObjectData!.ObjectName).m_ButtonTrace);
        Assert.False(map.Owner.Active);
        walk.StepSeconds(1);
        walk.Keep("Tracking");
        Arrive(walk, 1002);

        OpenMap(walk);
        walk.Press("EtcTab");
        walk.Keep("Town");
        walk.Press("WorldTab");
        walk.Await<UI_RealmMap>();
        walk.Keep("World");
        walk.Press("Rift_Tarsk");
        walk.StepSeconds(0.5);
        walk.Keep("Rift");
        walk.Press(Key.Escape);
        walk.StepSeconds(0.5);
        // Three fields, three answers: the first is foreign and gets a message, the border field
        // gets no question at level 12, and the last asks first and then takes him to 1003.
        walk.Press("Field_Hollin_01/Title");
        Assert.Equal(TextEnum.UI_RealmMap_Foreign.Text(), walk.Await<UI_SystemMessage>().m_txtMessage.Text);
        walk.Press("Field_Border_01/Title");
        Assert.False(Loaded.First<UI_BMessageBox>().Exists());
        walk.Press("Field_Tarsk_02/Title");
        var question = walk.Await<UI_BMessageBox>();
        walk.Keep("Asked");
        question.OnClickOK();
        Arrive(walk, 1003);

        // The variable is set again after the two changes of map, so that the checks below look at
        // the window now in use.
        map = OpenMap(walk);
        walk.Keep("SecondField");
        // Zero at the start, so that the 7 which AssertFieldPoints looks for can only come from
        // its own packet.
        Assert.Equal("0", map.m_TextFieldPoint.Text);
        AssertFieldPoints(map);
        // From the world tab one Escape closes the whole window; it does not lead back to the
        // field's panel.
        walk.Press("WorldTab");
        walk.Press(Key.Escape);
        Assert.False(map.Owner.Active);

        // He has grown since he last saw the world.
        walk.Server.Run(static world => world.Get<Levels>().SetLevel(world.Players[0].Character, 15));
        // The server raises the level and the client hears of it later. If the map were opened
        // before that, it would still judge the border field by level 12, as it did above.
        walk.Await(() => walk.Player.CharacterData.Level == 15);
        OpenMap(walk);
        walk.Press("Field_Border_01/Title");
        walk.Await<UI_BMessageBox>(seconds: 1);
        // The first Escape answers the question, the second closes the map, so that ShowMinimap
        // has to open it again itself.
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);

        UtilCode.ShowMinimap([ZoneManager.instance.ZoneDataFile.Values.First().ID]);
        Assert.True(map.IsLive && map.m_PanelField.Active);
    }

    private static void AssertFieldPoints(UI_FieldMap_Popup map)
    {
        var field = FieldPointDataTable.instance.GetItemFromPool(1003)!;
        // The third reward, at index 2, stands for the rest. Its threshold is read from the table,
        // so the checks hold when the data change.
        var threshold = field.RewardPoint[2];
        Assert.Contains("15", Announce(threshold, obtained: 15), StringComparison.Ordinal);
        Assert.NotEmpty(field.RewardToString(2));
        // With nothing obtained, reaching the threshold exactly announces the reward, and one
        // point more announces nothing. An obtained value of -1 keeps silent even at the
        // threshold.
        Assert.Contains(field.RewardToString(2), Announce(threshold, obtained: 0), StringComparison.Ordinal);
        Assert.Null(Announce(threshold + 1, obtained: 0));
        Assert.Null(Announce(threshold, obtained: -1));

        PacketFlow.Recv_SC_FieldPoint(new() { mapIndex = 1003, fieldPoint = 7, obtainPoint = -1 });
        // This packet belongs to another map, so the text has to stay at 7 and not turn to 9.
        PacketFlow.Recv_SC_FieldPoint(new() { mapIndex = 1001, fieldPoint = 9, obtainPoint = -1 });
        Assert.Equal("7", map.m_TextFieldPoint.Text);

        static string? Announce(int points, int obtained) =>
            PacketFlow.DescribeFieldPoint(new() { mapIndex = 1003, fieldPoint = points, obtainPoint = obtained });
    }

    private static void FieldMapUsers()
    {
        using var walk = Walk.InField();
        using var novice = new ThinClient();
        using var veteran = new ThinClient();
        // The novice is there before the map opens and the veteran comes afterwards, so both the
        // first filling of the list and its growth are tested.
        novice.Play(walk.Server, new() { Serial = "novice", Name = "Novice", Level = 3, Position = Camp + new Vector3(0, 0, 16) });
        var map = OpenMap(walk);
        veteran.Play(walk.Server, new() { Serial = "veteran", Name = "Veteran", Level = 20, Position = AtMeadowsEdge });
        walk.Await(() => Rows(map).Length == 2, "two rows", seconds: 5);
        // The veteran came last but stands first: levels run downwards, 20 before 3, and the
        // newcomer of level 10 goes between them later.
        Assert.EndsWith("Veteran", Rows(map)[0].m_TextItemName.Text, StringComparison.Ordinal);
        var options = map.m_MapObjectOptionController;
        // The count includes the player himself, which makes 3, although the list has rows for the
        // other two only.
        Assert.Equal(("3", "0"), (options.m_TextRealm1Count.Text, options.m_TextRealm2Count.Text));

        walk.Press(Rows(map)[1]);
        walk.StepSeconds(1);
        Assert.True(options.m_PanelUserOption.IsLive && Rows(map)[1].m_ImageSelected.IsLive);
        walk.Keep("Selected");

        // The panel goes down with his row when somebody comes above it.
        using (var newcomer = new ThinClient())
        {
            // The distance between panel and row is kept, not the panel's height. The novice goes
            // from row 1 to row 2, and the same distance must come out there within 0.5.
            var place = options.m_PanelUserOption.Owner.Position.Y - Rows(map)[1].Owner.Position.Y;
            newcomer.Play(walk.Server, new() { Serial = "newcomer", Name = "Newcomer", Level = 10, Position = Camp + new Vector3(4, 0, 20) });
            walk.Await(() => Rows(map).Length == 3, "three rows", seconds: 5);
            Assert.EndsWith("Novice", Rows(map)[2].m_TextItemName.Text, StringComparison.Ordinal);
            Assert.Equal(place, options.m_PanelUserOption.Owner.Position.Y - Rows(map)[2].Owner.Position.Y, 0.5f);
        }
        // The newcomer's client was disposed with the block above. The server may take a good
        // while to let him go, hence the long limit.
        walk.Await(() => Rows(map).Length == 2, "the newcomer to go", seconds: 90);

        walk.Press(options.ButtonRealm1);
        walk.Click(Input.Mouse);
        walk.Press(options.ButtonRealm2);
        // Everybody here is of the first realm, as the counts of 3 and 0 showed, so with that
        // button off neither rows nor markers are left.
        Assert.Equal((false, true), (options.ButtonRealm1.Checked, options.ButtonRealm2.Checked));
        Assert.Empty(Rows(map));
        Assert.Empty(map.m_MarkerController.GetUsingMarkers(MarkerTypes.NetworkPlayerFriendNoParty));

        walk.Press(options.ButtonRealm1);
        // Once he is a comrade, the novice gets the party's marker and moves to the first row,
        // ahead of the veteran with the higher level.
        walk.AcceptInvitationOf(Mate.Of(novice, walk.Server, "Novice"), "Novice");
        walk.Await(() => map.m_MarkerController.GetUsingMarkers(MarkerTypes.NetworkPlayerFriendParty).Any(), "the comrade's mark", seconds: 1);
        Assert.EndsWith("Novice", Rows(map)[0].m_TextItemName.Text, StringComparison.Ordinal);
        // The using declaration disposes him again at the end of the method, so ThinClient has to
        // bear a second call.
        novice.Dispose();
        walk.Await(() => Rows(map).Length == 1, "the novice to go", seconds: 90);
        // He was the one selected, so the mark of the selection must go along with his row.
        walk.Await(() => !map.m_MarkerSelected.IsLive, "the mark to go", seconds: 1);
    }

    private static void FieldMapPatrol()
    {
        using var walk = Walk.InField(new() { Level = 30 });
        var map = OpenMap(walk);
        walk.Press("UI_FieldMap_Popup/Patrol");
        // A second click on the same spot must leave the drawing open, as the points set next
        // show.
        walk.Click(Input.Mouse);
        foreach (var z in (float[])[-20, -8, 2])
            ClickOnMap(walk, map, new(0, 0, z));
        // Pressing a point's button takes the point out again: three were set, so two remain. None
        // of the clicks made while drawing may send him off.
        walk.Press(map.m_PatrolPointButtons[1]);
        Assert.False(FieldManager.instance.IsTracing);
        Assert.Equal(2, UserDataStorage.PatrolPathInformation.GetPatrolPathCount());
        walk.Keep("Drawn");

        // With a path drawn, the same button starts the patrol.
        walk.Press("UI_FieldMap_Popup/Patrol");
        Assert.True(FieldManager.instance.IsPatrol());
        walk.Press("UI_FieldMap_Popup/Close");
        walk.StepSeconds(2);
        Assert.Single(walk.Await<UI_Radar>().GetMarkers(UI_Radar.MarkerType.PatrolRoute1));
        walk.Keep("Patrolling");

        // Losing the server interrupts the patrol, and coming back resumes it without a press,
        // automatic play included.
        walk.StopServer();
        walk.Await(() => !FieldManager.instance.IsPatrol(), "the loss of the server");
        walk.StartServer();
        walk.Await(() => FieldManager.instance.IsPatrol() && UI_MapChaseIndicator.IsActive(), "the patrol to go on");
        walk.StepSeconds(1);
        Assert.Equal(BattlePlayType.Auto, UserDataStorage.BattleInfo.PlayType.Value);

        walk.Press("m_ChannelButton");
        walk.StepSeconds(0.5);
        var channels = walk.Await<UI_Channel>();
        // Index 2 is channel 3, as slots count from 0. The patrol must outlast the change of
        // channel too.
        walk.Press(channels.m_ScrollView.GetSlotByIndexUI<UI_ChannelListSlot>(2)!);
        walk.Press(channels.m_BottomEntrance);
        walk.Await(static () => UserDataStorage.ChannelInfo.Value.CurrentHostDisplayIndex == 3, "the other channel", seconds: 60);
        walk.AwaitField();
        walk.StepSeconds(1);
        Assert.True(FieldManager.instance.IsPatrol() && UI_MapChaseIndicator.IsActive() && walk.Await<UI_PlayButtonSystem>().m_PatrolActive.IsLive);

        // The indicator's button asks before it stops the patrol; after the OK the radar's route
        // marker has to go as well.
        walk.Press(walk.Await<UI_MapChaseIndicator>().m_Button);
        walk.Await<UI_BMessageBox>().OnClickOK();
        walk.StepSeconds(0.5);
        Assert.False(FieldManager.instance.IsPatrol() || UI_MapChaseIndicator.IsActive());
        Assert.Empty(walk.Await<UI_Radar>().GetMarkers(UI_Radar.MarkerType.PatrolRoute1));

        // What a lost line has ended for good does not go on after the next one.
        var field = SceneManager.instance.CurrentScene!.SceneID;
        // The handlers are called directly here, so that the disconnection and the success can be
        // set apart by two journeys, which a real reconnection would not allow.
        FieldManager.instance.StartTracingPatrol();
        FieldManager.instance.GameServerDisconnect();
        CutsceneWalks.Travel(walk, 1003);
        // He returns to the map where the patrol began, so that being on the wrong map can't be
        // the reason why it stays off.
        CutsceneWalks.Travel(walk, field);
        FieldManager.instance.OnReconnectSuccess();
        Assert.False(FieldManager.instance.IsPatrol());
    }

    /// <summary>
    /// A closed window can still be found, so the wait asks for a live one. The short pause lets it
    /// open before anything is pressed.
    /// </summary>
    internal static UI_FieldMap_Popup OpenMap(Walk walk)
    {
        walk.Press(walk.Await<UI_Radar>().m_Button);
        var map = walk.Await<UI_FieldMap_Popup>(map => map.IsLive);
        walk.StepSeconds(0.3);
        return map;
    }

    /// <summary>
    /// ToMap counts from the corner Rect.Min of the image, so that corner is added before the point
    /// is turned into a place on the screen.
    /// </summary>
    internal static void ClickOnMap(Walk walk, UI_FieldMap_Popup map, Vector3 place) =>
        walk.Click(map.m_ImageMap.Box.ToScreen(map.m_ImageMap.Box.Rect.Min + UI_FieldMap_Popup.ToMap(place)));

    /// <summary>
    /// Sorted by the index in the data, since the order of the objects in the scene need not be the
    /// order on the list.
    /// </summary>
    private static UI_FieldObjectListItem[] Rows(UI_FieldMap_Popup map) =>
        [.. map.Owner.GetAllBelow<UI_FieldObjectListItem>().OrderBy(row => row.IndexAtData)];

    private static void Arrive(Walk walk, int scene)
    {
        walk.Await(() => SceneManager.instance.CurrentScene?.SceneID == scene, $"the map {scene}", seconds: 60);
        walk.AwaitField();
    }
}
