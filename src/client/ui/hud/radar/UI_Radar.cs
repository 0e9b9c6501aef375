/*
 * Sets up the radar and keeps it moving at two speeds. FollowPlayer runs on each frame and shifts
 * the map picture under the player, while a routine renews markers and warning ring every 0.1
 * seconds. WhenStarted provides the player and the sizes that both depend on. Until then both find
 * no player and do nothing to map or markers, so the routine may start earlier. The list of other
 * players is kept by the character events.
 */
using System.Collections;
using System.Numerics;
using Engine;
using SceneType = SceneData.SceneType;

namespace Brask.UI;

/// <summary>The round minimap of the play screen: north is up and the player in the middle. A click opens the field map.</summary>
public sealed partial class UI_Radar : UIBase
{
    private const float RefreshSeconds = 0.1f;

    private readonly List<CharacterObject> m_NetPlayers = [];
    private Quaternion m_MarkerRotation = Quaternion.Identity;
    private CharacterObject? m_Player;
    private float m_HalfWidth;
    /// <summary>
    /// The size of the whole map picture, not of the round window; FollowPlayer needs it to turn a
    /// position into an offset.
    /// </summary>
    private Vector2 m_RadarMapImageSize;
    private Routine? m_MarkerUpdateCoroutine;

    public Button m_Button;

    /// <summary>Turns the map and all markers.</summary>
    public SceneObject m_RotationAnchor;
    public UI_CircleMapImage m_ImageMap;
    public Image m_MarkerPlayer;
    public Box m_MarkerSight;
    public Box m_MapImageRect;

    /// <summary>The radius in metres.</summary>
    public float m_MaxDistance = 80;

    public override void OnAwake()
    {
        // Listening begins before WhenStarted goes through the existing characters, so none is
        // missed in between.
        WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, OnCharacterCreated);
        WhileAlive.Add(CharacterManager.instance.OnCharacterRemoved, OnCharacterRemoved);
        m_Button.OnClick.Add(btn_Click);
    }

    /// <param name="angle">In degrees, anticlockwise.</param>
    public void SetMinimapRotationAngle(float angle)
    {
        // The two rotations are opposite and cancel out for a marker below the anchor: the map
        // turns, the icons stay upright.
        m_RotationAnchor.LocalRotation = MapMarkers.Clockwise(-angle);
        m_MarkerRotation = MapMarkers.Clockwise(angle);
        // Shows the new rotation at once and not only with the next refresh.
        UpdateMarker();
    }

    public void btn_Click()
    {
        if (!SceneManager.instance.IsGuildWarScene())
            UI_FieldMap_Popup.Show();
    }

    public void OnCharacterCreated(CharacterObject character)
    {
        // A character can arrive both by the event and from the list in WhenStarted; the test
        // keeps him from getting two markers.
        if (character.IsOtherPlayer && !m_NetPlayers.Contains(character))
            m_NetPlayers.Add(character);
    }

    public void OnCharacterRemoved(CharacterObject character) => m_NetPlayers.Remove(character);

    protected override void WhenStarted()
    {
        // In other scenes the radar switches itself off before m_Player is set.
        if (SceneManager.instance.CurrentScene is not { } scene || !IsShownIn(scene.Type))
        {
            Owner.Active = false;
            Enabled = false;
            return;
        }

        // The two sides of a guild war see the map turned by 90 degrees in opposite directions.
        if (scene.Type == SceneType.GuildWar)
            SetMinimapRotationAngle(
                UserDataStorage.GuildInfo.Value.Guild.guildNo == GuildWarManager.instance.MatchingGuild1Number ? 90 : -90);

        // The radius of the radar in units of the interface; AddMarker maps m_MaxDistance metres
        // onto it.
        m_HalfWidth = m_MapImageRect.Width / 2;
        m_Player = CharacterManager.instance.Player;
        var scale = SceneManager.instance.GetMinimapImageScale(new(m_MaxDistance));
        m_ImageMap.Sprite = GameResourceManager.instance.GetSpriteFromPool(scene.MapImageName);
        m_ImageMap.Init(m_ImageMap.rectTransform.Size, scale);
        // Must be the same product that Init gives the picture as its size, or the map would slide
        // at a different pace from the player.
        m_RadarMapImageSize = scale * m_ImageMap.rectTransform.Size;
        WarmPool();
        CharacterManager.instance.CharacterList.ForEach(OnCharacterCreated);
        // Places map and arrows at once, without waiting for the next frame.
        FollowPlayer();
    }

    protected override void WhenEnabled() => m_MarkerUpdateCoroutine = StartRoutine(LowFrequencyUpdate(RefreshSeconds));

    protected override void EachFrame() => FollowPlayer();

    protected override void WhenDisabled()
    {
        StopRoutine(m_MarkerUpdateCoroutine);
        m_MarkerUpdateCoroutine = null;
    }

    /// <summary>
    /// The click handler was not added through WhileAlive, so it is removed here by hand.
    /// </summary>
    protected override void WhenDestroyed() => m_Button.OnClick.Clear();

    private static bool IsShownIn(SceneType type) => type is SceneType.Field or SceneType.RvR or SceneType.BattleField
        or SceneType.SiegeVisitField or SceneType.GuildHall or SceneType.Town or SceneType.GuildWar;

    private IEnumerator LowFrequencyUpdate(float delay)
    {
        var wait = Wait.Seconds(delay);
        while (true)
        {
            // Markers come before the ring, which reads the boss's distance from them.
            UpdateMarker();
            UpdateImageWarning();
            yield return wait;
        }
    }

    private void FollowPlayer()
    {
        var camera = Camera.Main;
        if (!m_Player.Exists() || !camera.Exists())
            return;

        var subject = MapMarkers.SubjectOf(m_Player);
        // The arrows get an absolute rotation, so the turn of the map is added to the heading of
        // the player's subject and to that of the camera.
        var mapTurn = Angles.Of(m_MarkerRotation).Z;
        m_MarkerPlayer.Owner.Rotation = MapMarkers.Clockwise(mapTurn + subject.WorldAngles.Y);
        m_MarkerSight.Owner.Rotation = MapMarkers.Clockwise(mapTurn + camera.Owner.WorldAngles.Y);
        m_ImageMap.Offset = SceneManager.instance.GetMinimapImageOffset(subject.Position, m_RadarMapImageSize);
    }
}
