using System.Numerics;
using Engine;

/// <summary>Changes the mesh of an effect object. It works on a copy, as other objects may show the same mesh.</summary>
public abstract class EffectMeshModifier : Component
{
    private Mesh? m_mesh;
    private MeshVertex[] m_original = [];

    /// <summary>The mesh was written since the object was last enabled.</summary>
    private bool m_isInit;

    protected abstract bool NeedsUpdate { get; }

    /// <returns>False when it could not be done yet.</returns>
    protected abstract bool Write(ReadOnlySpan<MeshVertex> original, Span<MeshVertex> vertices);

    protected override void WhenStarted()
    {
        if (Owner.Get<MeshVisual>() is var visual && (!visual.Exists() || visual.Mesh is null))
            return;

        m_original = visual.Mesh.Vertices;
        visual.Show(m_mesh = new([.. m_original], visual.Mesh.Indices, visual.Mesh.Parts), [.. visual.Materials]);
    }

    protected override void WhenEnabled() => m_isInit = false;

    protected override void EachLateFrame()
    {
        if (m_mesh is null || (m_isInit && !NeedsUpdate) || !Write(m_original, m_mesh.Vertices))
            return;

        m_mesh.Refresh();
        m_isInit = true;
    }
}

/// <summary>Drapes a flat mesh, such as a ring or a marker, over the ground below it.</summary>
public sealed class MeshProjector : EffectMeshModifier
{
    private const float RayLength = 300, RayLift = 100, RayDrop = 0.5f;

    /// <summary>Its lift above the ground, in its own units.</summary>
    public float m_offset = 0.1f;

    /// <summary>Projects every frame instead of once, for a mesh that moves.</summary>
    public bool m_isUpdate;
    public bool m_useTerrainData = true;

    /// <summary>Terrain that is more than this above the object is a roof over it.</summary>
    public float m_ProjectToColliderHeight = 3;

    /// <summary>From where to where, above the object, terrain is looked for.</summary>
    public Vector2 m_WorkingRange = new(-10, 10);

    protected override bool NeedsUpdate => m_isUpdate;

    protected override bool Write(ReadOnlySpan<MeshVertex> original, Span<MeshVertex> vertices)
    {
        if (SceneManager.instance is var scenes && !scenes.Exists())
            return false;

        var terrain = m_useTerrainData ? scenes.TerrainHeightData : null;
        for (var i = 0; i < vertices.Length; i++)
        {
            var point = Owner.PointToWorld(original[i].Position);
            point.Y = terrain.Exists() ? GetTerrainHeight(terrain, point) : GetRaycastHeight(point, RayLift);
            vertices[i].Position = Owner.PointFromWorld(point) + Vector3.UnitY * m_offset;
        }
        return true;
    }

    private static float GetRaycastHeight(Vector3 point, float lift) =>
        Physics.CastRay(point + Vector3.UnitY * lift, -Vector3.UnitY, RayLength, SceneManager.instance.LayerMasks.Map, out CastHit ground) ? ground.Point.Y : point.Y;

    private float GetTerrainHeight(TerrainHeightData terrain, Vector3 point)
    {
        if (!terrain.GetInterpolatedHeight(point.X, point.Z, out var height) || height - Owner.Position.Y is var above && (above < m_WorkingRange.X || above > m_WorkingRange.Y))
            return point.Y;
        return above > m_ProjectToColliderHeight ? GetRaycastHeight(point with { Y = height }, -RayDrop) : height;
    }
}

/// <summary>Lets an animation drive a mesh's colour and its tile of a sprite sheet. The mesh is written only when they change.</summary>
public sealed class MeshAnimationController : EffectMeshModifier
{
    public Color m_vertexColor = Color.White;

    /// <summary>Multiplies the colour, also beyond white.</summary>
    public float m_colorPower = 1;

    /// <summary>The columns and rows of the sheet.</summary>
    public Vector2 m_textureTiles = Vector2.One;

    /// <summary>Counted from 1, along the rows from the top left.</summary>
    public float m_textureTileIndex = 1;

    private (Color Color, float Power, Vector2 Tiles, int Tile) m_written;

    protected override bool NeedsUpdate => m_written != Wanted;

    private (Color Color, float Power, Vector2 Tiles, int Tile) Wanted => (m_vertexColor, m_colorPower, m_textureTiles, (int)m_textureTileIndex);

    protected override bool Write(ReadOnlySpan<MeshVertex> original, Span<MeshVertex> vertices)
    {
        m_written = Wanted;
        var tiles = Vector2.Max(m_textureTiles, Vector2.One);
        var (row, column) = Math.DivRem(m_written.Tile - 1, (int)tiles.X);
        for (var i = 0; i < vertices.Length; i++)
            (vertices[i].Color, vertices[i].Uv) = (m_vertexColor.ToRgba32(), (original[i].Uv + new Vector2(column, row)) / tiles);
        Owner.Get<MeshVisual>()!.Color = new(m_colorPower, m_colorPower, m_colorPower);
        return true;
    }
}
