using System.Numerics;
using Engine;

/// <summary>A part of a map where the ground is another one. Whoever stands in its collider stands on it.</summary>
public sealed class FieldMaterial : Component
{
    public enum MaterialTypes
    {
        Earth = 0,
        Desert = 1,
        Forest = 2,
        Volcano = 3,
        Water = 4,
        Wood = 5,
        Count = 6,
        None = 7,
    }

    public enum ColliderShapes
    {
        Sphere = 0,
        Box = 1,
        Count = 2,
    }

    public MaterialTypes m_material;

    public MaterialTypes Material => m_material;
}

/// <summary>A ground of a map. The first row is what lies everywhere, the others are places.</summary>
[Table(usePostfixName: true, FieldMaterialManager.TablePostfix, SystemDefine.MAP_DATA_TABLE_SUBPATH)]
public sealed class FieldMaterialData
{
    [CSVFieldInfo("Shape")] public FieldMaterial.ColliderShapes Shape { get; set; }
    [CSVFieldInfo("Material")] public FieldMaterial.MaterialTypes Material { get; set; }
    [CSVFieldInfo("Position")] public Vector3 Position { get; set; }

    /// <summary>In degrees.</summary>
    [CSVFieldInfo("Rotation")] public Vector3 Rotation { get; set; }
    [CSVFieldInfo("Center")] public Vector3 Center { get; set; }

    /// <summary>Of a sphere, the first is its radius.</summary>
    [CSVFieldInfo("Size")] public Vector3 Size { get; set; }
}
