/*
 * Finds the monster, with its scale, that stands for a group under an attribute. Index and
 * AttributeType together form the key, and the first matching row in table order wins.
 */
using System.Numerics;

/// <summary>The monster that a group stands for under one attribute.</summary>
[Table("TBL_OBJECT_GROUP")]
public sealed class ObjectGroupData
{
    [CSVFieldInfo("Index")] public int Index { get; set; }
    [CSVFieldInfo("attribute_option_type")] public int AttributeType { get; set; }
    [CSVFieldInfo("ObjectID")] public int ObjectID { get; set; }
    [CSVFieldInfo("Scale")] public Vector3 Scale { get; set; } = Vector3.One;
}

[LoadedOnDemand]
public sealed class ObjectGroupDataTable : Singleton<ObjectGroupDataTable>, ITable
{
    private List<ObjectGroupData>? m_List;

    public void LoadPool() => m_List = TableHelper.ReadBinary<ObjectGroupData>();

    /// <summary>
    /// Reads the table on the first call and then hands out the same list, so a change made by one
    /// caller reaches the others.
    /// </summary>
    public List<ObjectGroupData> GetList()
    {
        if (m_List is null)
            LoadPool();
        return m_List!;
    }

    /// <summary>Rows whose monster is unknown do not count.</summary>
    public ObjectGroupData? GetItemFromPool(int index, int attributeType) =>
        GetList().Find(row => row.Index == index && row.AttributeType == attributeType && MonsterDataTable.instance.GetItemFromPool(row.ObjectID).IsNotNull);
}
