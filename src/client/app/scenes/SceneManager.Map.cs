using System.Numerics;
using Engine;

/// <summary>How the sun of a scene throws its shadows.</summary>
public enum LightShadows
{
    None = 0,
    Hard = 1,
    Soft = 2,
}

// Light, ground and minimap of the current scene.
public sealed partial class SceneManager
{
    private Vector3 m_miniMapStartPos;
    private float m_worldWidth;
    private float m_worldHeight;
    private SceneInfoObject? sceneInfoObject;

    /// <summary>Missing where a scene says nothing about itself.</summary>
    public SceneInfoObject? SceneInfo => sceneInfoObject;

    /// <summary>Looks for it in the scene that has just loaded.</summary>
    public SceneInfoObject? LoadSceneInfoObject() =>
        sceneInfoObject = Loaded.Object("SceneInfoObject") is var info && info.Exists() ? info.Get<SceneInfoObject>() : null;

    /// <summary>The heights of the ground, for what lies on it; most scenes have none.</summary>
    public TerrainHeightData? TerrainHeightData { get; private set; }

    /// <summary>The sun of the scene.</summary>
    public SceneLight? GetLight() => Loaded.Object("RealTime Directional Light") is var sun && sun.Exists() ? sun.Get<SceneLight>() : null;

    public LightShadows GetLightShadows() => GetLight() is var sun && sun.Exists() && sun.Shadows ? LightShadows.Soft : LightShadows.None;

    public void SetLightShadows(LightShadows shadows)
    {
        if (GetLight() is var sun && sun.Exists())
            sun.Shadows = shadows != LightShadows.None;
    }

    /// <param name="firstCallInThieScene">Has no effect.</param>
    public void SetLight(bool isRealtimeLighting, bool firstCallInThieScene) =>
        SetLightShadows(isRealtimeLighting ? LightShadows.Soft : LightShadows.None);

    /// <summary>The ground below a position; the position itself where there is none.</summary>
    /// <param name="addHeight">How much higher to look down from.</param>
    public static Vector3 GetPositionOnMap(Vector3 position, float addHeight = 0) => GetPositionOnMap(position, out bool _, addHeight);

    /// <inheritdoc cref="GetPositionOnMap(Vector3, float)"/>
    public static Vector3 GetPositionOnMap(Vector3 position, out bool isHit, float addHeight = 0)
    {
        isHit = GetPositionOnMap(position, out Vector3 hitPosition, addHeight);
        return isHit ? hitPosition : position;
    }

    /// <summary>False, and zero, where there is no ground below.</summary>
    /// <param name="addHeight">How much higher to look down from.</param>
    public static bool GetPositionOnMap(Vector3 position, out Vector3 hitPosition, float addHeight = 0)
    {
        var from = position with { Y = position.Y + addHeight };
        var isHit = Physics.CastRay(from, -Vector3.UnitY, float.PositiveInfinity, instance.LayerMasks.Map, out var hit);
        hitPosition = isHit ? position with { Y = hit.Point.Y } : Vector3.Zero;
        return isHit;
    }

    public Vector2 GetMinimapPosition(Vector3 worldPos, Vector2 minimapImageSize) => minimapImageSize * PartOfMap(worldPos);

    public Vector3 GetMinimapToWorldPosition(Vector2 minimapPos, Vector2 minimapImageSize)
    {
        var part = minimapPos / minimapImageSize;
        return new(part.X * m_worldWidth + m_miniMapStartPos.X, 0, part.Y * m_worldHeight + m_miniMapStartPos.Z);
    }

    /// <summary>How often a radar that reaches this far fits into the map.</summary>
    public Vector2 GetMinimapImageScale(Vector2 maxDistance) => new Vector2(m_worldWidth, m_worldHeight) / (2 * maxDistance);

    public Vector2 GetMinimapImageOffset(Vector3 worldPostion, Vector2 imageSize) => imageSize - imageSize * PartOfMap(worldPostion);

    /// <param name="center">Of a part of the map.</param>
    /// <param name="size">Of that part, in metres along x and z.</param>
    /// <returns>The nearest centre from which it reaches nowhere beyond the map's picture.</returns>
    public Vector3 KeepWithinMap(Vector3 center, Vector2 size)
    {
        return new(Keep(center.X, m_miniMapStartPos.X, m_worldWidth, size.X), center.Y, Keep(center.Z, m_miniMapStartPos.Z, m_worldHeight, size.Y));

        static float Keep(float value, float start, float length, float part) =>
            length <= part ? start + length / 2 : Math.Clamp(value, start + part / 2, start + length - part / 2);
    }

    private Vector2 PartOfMap(Vector3 position) =>
        new((position.X - m_miniMapStartPos.X) / m_worldWidth, (position.Z - m_miniMapStartPos.Z) / m_worldHeight);

    /// <summary>Two points of the scene stand where the corners of the minimap are.</summary>
    private void FindMinimapInfo()
    {
        var info = Loaded.Object("Minimap_point");
        if (!info.Exists())
            return;

        var (start, end) = (info.FindPath("Point_A"), info.FindPath("Point_B"));
        if (!start.Exists() || !end.Exists())
            return;

        m_miniMapStartPos = start.Position;
        m_worldWidth = end.Position.X - start.Position.X;
        m_worldHeight = end.Position.Z - start.Position.Z;
    }
}
