using System.Numerics;
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>A place that somebody of the squad points at. It goes by itself.</summary>
public sealed class UI_BattleRadarPing : UI_Marker
{
    public const float AUTO_STOP_INTERVAL = 3;

    public CommandPingMarkerController m_CommandPingMarkerController;
    public Image m_PingImage1;
    public Image m_PingImage2;
    public PingEffectSpriteInfo[] m_PingEffectSpriteInfos = [];

    [Record]
    public struct PingEffectSpriteInfo
    {
        public UI_BattleRadar.CommandType CommandType;
        public Sprite? CenterImage;
        public Sprite? Image1;
        public Sprite? Image2;
    }

    public Vector3 PingWorldPosition { get; set; }

    public PingEffectSpriteInfo? GetPingEffectSpriteInfo(UI_BattleRadar.CommandType commandType) =>
        Array.FindIndex(m_PingEffectSpriteInfos, info => info.CommandType == commandType) is >= 0 and var index
            ? m_PingEffectSpriteInfos[index]
            : null;

    /// <summary>A command without a look stops it.</summary>
    public void SetActionCommand(UI_BattleRadar.CommandType commandType, Vector3 worldPosition)
    {
        PingWorldPosition = worldPosition;
        if (GetPingEffectSpriteInfo(commandType) is not { } look)
        {
            Stop();
            return;
        }

        SetSprite(look.CenterImage, Color.White);
        (m_PingImage1.Sprite, m_PingImage2.Sprite) = (look.Image1, look.Image2);
    }

    public void Stop()
    {
        CancelTimers();
        m_CommandPingMarkerController.RemoveCommandPing(this);
    }

    protected override void WhenEnabled() => After(m_CommandPingMarkerController.m_BattleRadar.PingEffectDuration, Stop);
}

/// <summary>Keeps the pings in their places.</summary>
public class CommandPingMarkerController : MarkerNormalController
{
    private readonly List<UI_BattleRadarPing> m_DisplayingPings = [];

    /// <summary>Holds those that are pinned to the frame, outside its mask.</summary>
    public SceneObject m_OutlineTransform;

    public void AddCommandPing(UI_BattleRadar.CommandType commandType, Vector3 worldPosition)
    {
        if (SpawnMarker() is not UI_BattleRadarPing ping)
            return;

        // Listed first, so that a ping which stops at once takes itself off again.
        m_DisplayingPings.Add(ping);
        ping.SetActionCommand(commandType, worldPosition);
        m_IsDirty = true;
    }

    public void RemoveCommandPing(UI_BattleRadarPing ping)
    {
        if (m_DisplayingPings.Remove(ping))
            DespawnMarker(ping);
    }

    public override void UpdateMarkers()
    {
        foreach (var ping in m_DisplayingPings)
            SetMarkerTransform(ping, ping.PingWorldPosition, useRotation: true);
        m_IsDirty = false;
    }
}

/// <summary>Pins the pings that lie outside the frame to its edge.</summary>
public sealed class SiegeCommandPingMarkerController : CommandPingMarkerController
{
    protected override void SetMarkerTransform(UI_Marker marker, Vector3 worldPosition, bool useRotation)
    {
        var position = m_BattleRadar.GetRadarPosition(worldPosition);
        var edge = m_BattleRadar.IsVisibleInRadar(position) ? null : m_BattleRadar.GetRadarOutlineIntersection(position);
        marker.Owner.SetParent(edge.HasValue ? m_OutlineTransform : Owner, keepWorldPlace: true);
        SetMarkerTransform(marker, edge ?? position, useRotation);
    }
}
