/// <summary>A monster's data: first from its table row, then with the stats that the server sends.</summary>
public sealed class MonsterObjectData : LivingObjectData
{
    public MonsterObjectData() => StatusModify.SetItemRange(StatusCollection.Create());

    public MonsterDataRecordBlock.Handle Record { get; private set; }

    public void SetTableData(MonsterDataRecordBlock.Handle record)
    {
        Record = record;
        ID = record.Index;
        Name = record.Name;
        PrefabFileName = record.PrefabFileName;
        ArmorType = record.ArmorType;

        // Emptied first, so that a second call leaves no stats of the previous record.
        StatusBase.Clear();
        // The definitions must be in before the two setters run, which skip a stat that the
        // collection lacks. Both copies follow the setters, or they would miss the monster's
        // values.
        StatusBase.AddItemRange(StatusDataTable.instance.GetItemsFromPool());
        StatusBase.SetMonsterStatus(record);
        SetAttributeTableData(record);
        StatusWithBuff.CloneFrom(StatusBase);
        StatusCurrent.CloneFrom(StatusBase);
        UpdateStatusCurrent();
    }

    public void SetAttributeTableData(MonsterDataRecordBlock.Handle record) => StatusBase.SetMonsterAttribute(record);

    public override void CalcStatusCurrent()
    {
        // Until the server has sent values, the stats copied from the table row stay in force.
        if (StatusValue is not null)
            StatusWithBuff.SetValues(StatusValue);
        UpdateStatusCurrent();
    }
}
