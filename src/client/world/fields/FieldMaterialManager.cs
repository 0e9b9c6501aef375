/*
 * Keeps the ground material of the active scene as one default plus a list of placed volumes that
 * differ from it. Load clears the old state, reads the scene's binary table and turns its rows
 * into scene objects; Save turns the live objects back into rows, so the two must agree on the row
 * layout. GetByInstanceId then answers which material a given object stands for. The list holds
 * the components, and Clear destroys the objects that own them.
 */
using System.Numerics;
using Engine;

/// <summary>What the ground of the map is made of.</summary>
public sealed class FieldMaterialManager : SingletonObject<FieldMaterialManager>
{
    public const string TablePostfix = "_Material";
    private const string Layer = "FieldMaterial";

    /// <summary>
    /// Worked out anew at each use, so Load and Save follow whichever scene is active at that
    /// moment: a scene named Town gives Town_Material.
    /// </summary>
    private static string Table => Scenes.ActiveName + TablePostfix;

    public FieldMaterial.MaterialTypes Default { get; set; }

    /// <summary>The places where it is another one.</summary>
    public List<FieldMaterial> MaterialList { get; set; } = [];

    /// <summary>Reads the grounds of the active scene; false when it is earth everywhere.</summary>
    public bool Load()
    {
        // Clearing comes before the file check, so a scene without a table is left with earth and
        // no places from the scene before.
        Clear();
        var table = TableHelper.GetFileName_BIN(SystemDefine.MAP_DATA_TABLE_SUBPATH, Table);
        if (!File.Exists(table))
            return false;

        TableHelper.ReadBinary(table, out List<FieldMaterialData> rows);
        // The first row carries only the default material; its shape and position are ignored, and
        // the places start at the second row.
        if (rows.Count > 0)
            Default = rows[0].Material;
        MaterialList.AddRange(rows.Skip(1).Select(Create));
        return true;
    }

    public void Clear()
    {
        foreach (var place in MaterialList)
        {
            // An object may already be gone while its entry is still in the list.
            if (place.Exists())
                place.Owner.DestroyNow();
        }
        MaterialList.Clear();
        Default = FieldMaterial.MaterialTypes.Earth;
    }

    /// <summary>False for an object that is no such place.</summary>
    public bool GetByInstanceId(int instanceId, out FieldMaterial.MaterialTypes materialType)
    {
        foreach (var place in MaterialList)
        {
            if (place.Exists() && place.Owner.Id == instanceId)
            {
                materialType = place.Material;
                return true;
            }
        }
        // This is the enum's zero value, not Default; on false the caller must turn to Default
        // himself.
        materialType = default;
        return false;
    }

    /// <summary>For a map editor: one more place to be saved.</summary>
    public void Add(FieldMaterial material) => MaterialList.Add(material);

    /// <summary>For a map editor: writes both forms of the active scene's table.</summary>
    public bool Save()
    {
        // The default must stay in front of the sorted places, because Load takes row 0 for it.
        List<FieldMaterialData> rows =
            [new() { Material = Default }, .. MaterialList.Where(static place => place.Exists()).OrderBy(static place => place.Material).Select(Describe)];
        TableHelper.WriteBinary(TableHelper.GetFileName_BIN(SystemDefine.MAP_DATA_TABLE_SUBPATH, Table), rows);
        TableHelper.WriteCSV(TableHelper.GetFileName_CSV(SystemDefine.MAP_DATA_TABLE_SUBPATH, Table), rows, '|');
        return true;
    }

    public FieldMaterial Create(FieldMaterialData data) =>
        Create(data.Shape, data.Material, data.Position, Angles.ToRotation(data.Rotation), data.Center, data.Size);

    /// <summary>
    /// Does not add the result to MaterialList; Load and Add do that. A shape other than box or
    /// sphere gets no collider.
    /// </summary>
    public FieldMaterial Create(
        FieldMaterial.ColliderShapes shape,
        FieldMaterial.MaterialTypes material,
        Vector3 position,
        Quaternion rotation,
        Vector3 center,
        Vector3 size)
    {
        var place = new SceneObject($"{material}") { Layer = Layers.IndexOf(Layer), LocalPosition = position, LocalRotation = rotation };
        var ground = place.Add<FieldMaterial>();
        ground.m_material = material;
        if (shape == FieldMaterial.ColliderShapes.Box)
        {
            var box = place.Add<BoxCollider>();
            (box.IsTrigger, box.Center, box.Size) = (true, center, size);
        }
        else if (shape == FieldMaterial.ColliderShapes.Sphere)
        {
            // A sphere keeps its radius in X: a size of (3, 3, 0) gives radius 3, and Describe
            // writes it back in that form.
            var sphere = place.Add<SphereCollider>();
            (sphere.IsTrigger, sphere.Center, sphere.Radius) = (true, center, size.X);
        }
        return ground;
    }

    private static FieldMaterialData Describe(FieldMaterial ground)
    {
        var place = ground.Owner;
        var row = new FieldMaterialData { Material = ground.Material, Position = place.Position, Rotation = place.WorldAngles };
        if (place.Get<BoxCollider>() is var box && box.Exists())
            (row.Shape, row.Center, row.Size) = (FieldMaterial.ColliderShapes.Box, box.Center, box.Size);
        else if (place.Get<SphereCollider>() is var sphere && sphere.Exists())
            (row.Center, row.Size) = (sphere.Center, new(sphere.Radius, sphere.Radius, 0));
        return row;
    }
}
