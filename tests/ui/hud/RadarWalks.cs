/*
 * Checks that the minimap and the battle radar agree with the world, by comparing marker positions
 * with player positions through the maps' own conversions. Both tests let a second client play on
 * the same server, so that a friend's marker can appear. Minimap then walks and turns the player,
 * while BattleRadar moves the server's clock close to a conflict and clicks on places of the
 * radar. Positions are compared through AssertNear.
 */
using System.Numerics;
using Brask.UI;
using Brask.UI.BattleRadar;
using Engine;
using Tests.Server;
using MarkerType = Brask.UI.UI_Radar.MarkerType;

namespace Tests;

public class RadarWalks
{
    private const int GatherOre = 101010201;
    private static readonly Vector3 Gate = new(0, 1, -14);

    /// <summary>The ground of the conflicts over the Plain of Oaths.</summary>
    private static readonly Vector3 Island = new(0, 1, 8);

    [Fact]
    public void The_minimap_follows_the_player_and_marks_who_is_near() => Walk.Run(Minimap);

    [Fact]
    public void A_click_on_the_battle_radar_moves_the_player_or_pings_the_place() => Walk.Run(BattleRadar);

    private static void Minimap()
    {
        using var walk = Walk.InField(new() { Position = Gate, Level = 30, Story = GatherOre });
        using var friend = new ThinClient();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Friend", Position = Gate + new Vector3(10, 0, -10) });
        var radar = walk.Await<UI_Radar>(radar => radar.GetMarkers(MarkerType.Monster).Count > 3);
        Assert.Single(radar.GetMarkers(MarkerType.QuestMain));
        // Radar units per metre: half the picture's width covers the greatest distance, so a width
        // of 200 and a distance of 40 would give 2.5. The friend stands 10 metres off on both
        // axes, and his marker must lie at that offset times this scale.
        var metre = radar.m_MapImageRect.Width / 2 / radar.m_MaxDistance;
        var allies = radar.GetMarkers(MarkerType.NetworkPlayer_Friend);
        walk.Await(() => allies.Any(marker => Vector2.Distance(marker.Position, new Vector2(10, -10) * metre) < 2),
            "the friend's marker", seconds: 5);
        Assert.All(radar.GetMarkers(MarkerType.Monster), marker => Assert.InRange(marker.Distance, 0, radar.m_MaxDistance));
        walk.Keep("Gate");
        Assert.Equal(0, Allocations.Of(radar.UpdateMarker));

        var name = walk.Await<UI_RadarAreaName>().m_AreaNameText;
        var camp = name.Text;
        walk.Hold(Key.W, () => walk.Await(() => name.Text != camp, "the next area's name", seconds: 10));
        walk.Hold(Key.D, seconds: 0.5);
        walk.StepSeconds(0.3);
        var picture = radar.m_ImageMap.m_Picture.Box;
        // Takes the arrow's centre to the screen and back into the picture, then makes it a
        // fraction of the picture's size. Times MAP_IMAGE_SIZE it can be compared with ToMap's
        // result.
        var underArrow = (picture.FromScreen(radar.m_MarkerPlayer.Box.ToScreen(Vector2.Zero)) - picture.Rect.Min) / picture.Size;
        AssertNear(UI_FieldMap_Popup.ToMap(walk.Player.Owner.Position), underArrow * UI_FieldMap_Popup.MAP_IMAGE_SIZE);
        var forward = walk.Player.Owner.Forward;
        // Directions have length 1, so they are stretched to 100. The tolerance of 2 then allows a
        // turn of about one degree.
        AssertNear(new Vector2(forward.X, forward.Z) * 100, radar.m_MarkerPlayer.Owner.Up.AsVector2() * 100);
        walk.Keep("Outside");

        // The count is taken while the friend is still connected, and the same marker list is read
        // again until it has shrunk.
        var withFriend = allies.Count;
        friend.Dispose();
        walk.Await(() => allies.Count < withFriend, "the friend's marker to go", seconds: 90);
        walk.Press(walk.Await<UI_RadarAreaName>().m_ChannelButton!);
        walk.Await<UI_Channel>();
    }

    // Before a conflict begins, its radar is there and nobody fights yet.
    private static void BattleRadar()
    {
        using var walk = Walk.InField(new() { Map = 3001, Position = Island, Level = 30 }, new() { HasConflicts = true });
        using var friend = new ThinClient();
        friend.Play(walk.Server, new() { Serial = "friend", Name = "Friend", Map = 3001, Position = Island + new Vector3(4, 0, -4) });
        // Moves the server's clock to nine minutes before the next area conquest: if that began in
        // 60 minutes, the clock would advance by 51.
        walk.Server.Advance(walk.Server.Run(static world => world.Openings.All<ConflictData>()
            .First(opening => opening.Begin > world.Clock.Now && opening.Row.Type == E_FIELD_CONFLICT.AREA_CONQUEST).Begin - world.Clock.Now)
            - TimeSpan.FromMinutes(9));
        var radar = walk.Await<UI_ConflictRadar>(static radar => radar.IsLive);
        // A point outside is drawn in along its line to the centre, here from (1000, 100) to (120,
        // 12). A point inside crosses no outline and gives null.
        AssertNear(new(120, 12), radar.GetRadarOutlineIntersection(new(1000, 100))!.Value);
        Assert.Null(radar.GetRadarOutlineIntersection(new(10, 10)));
        walk.Await(() => radar.GetMarkerFilter(MarkerFilter.MarkerTypes.Friend)!.MarkerCount > 0, "the friend's marker", seconds: 10);

        // A press where something has just closed is ignored.
        walk.StepSeconds(0.6);
        var target = Island + new Vector3(-6, 0, 3);
        walk.Click(PixelOf(target));
        Assert.True(radar.IsForceMoving);
        walk.Step(2);
        walk.Keep("Moving");
        walk.Await(() => !radar.IsForceMoving, "the arrival", seconds: 15);
        AssertNear(new(target.X, target.Z), MarkerFilter.DefaultPositionConverter(walk.Player.Owner.Position));

        // With the radar turned by 90 degrees, the ping lands on its place only if the click is
        // turned back correctly.
        radar.SetMinimapRotationAngle(90);
        var help = radar.m_CommandButtons[0];
        // The command button is pressed first, so the next click on the radar pings instead of
        // moving the player. The button then stays locked for a while.
        walk.Press(help);
        walk.Click(PixelOf(Island + new Vector3(5, 0, 5)));
        var ping = walk.Await<UI_BattleRadarPing>(ping => ping.IsLive);
        AssertNear(new(Island.X + 5, Island.Z + 5), MarkerFilter.DefaultPositionConverter(ping.PingWorldPosition));
        Assert.False(radar.IsForceMoving || help.m_Toggle.IsOn || help.m_Toggle.Interactable);
        walk.Keep("Ping");
        walk.Await(() => !ping.IsLive && help.m_Toggle.Interactable, "the button to be free again", seconds: 11);

        // Goes through the rotation anchor, so the pixel is right for a turned radar too.
        Vector2 PixelOf(Vector3 place) => radar.m_RotationAnchor!.ToScreen(radar.WorldToRadarPosition(place));
    }

    /// <summary>
    /// The limit of 2 is in the unit of the caller's vectors: metres of the world, units of the
    /// radar or pixels of the map.
    /// </summary>
    private static void AssertNear(Vector2 expected, Vector2 actual) =>
        Assert.True(Vector2.Distance(expected, actual) < 2, $"{actual} is not near {expected}.");
}
