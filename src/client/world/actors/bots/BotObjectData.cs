/// <summary>A bot's data, from its table row.</summary>
public sealed class BotObjectData : LivingObjectData
{
    public BotObjectData() => StatusModify.SetItemRange(StatusCollection.Create());

    /// <summary>
    /// A blank row until SetDataTable runs, so readers do not meet null.
    /// </summary>
    public BotData Record { get; private set; } = new();

    public float PVPDamageRate { get; private set; } = 1;

    public void SetDataTable(BotData row)
    {
        (Record, ID, Name, Level, PrefabFileName) = (row, row.Index, row.Name, row.Level, row.AppearanceMonsterPrefab);
        // Monsters, and characters of an unknown class, get 1.
        PVPDamageRate = row.AppearanceType == BotData.AppearanceTypes.Character
            ? CharacterDataTable.instance.GetItemFromPool(row.AppearanceCharacterIndex)?.PVPDamageRate ?? 1
            : 1;

        // The row's stats go to the base first, since both copies and the totals are taken from
        // it.
        StatusBase.CloneFrom(row.ToStatus(StatusDataTable.instance.GetItemsFromPool()));
        StatusWithBuff.CloneFrom(StatusBase);
        StatusCurrent.CloneFrom(StatusBase);
        UpdateStatusCurrent();
        UpdateTotalStatus();
    }

    /// <summary>Takes the server's stats, which include its buffs.</summary>
    public override void CalcStatusCurrent()
    {
        // Without stats from the server, StatusWithBuff keeps what it had.
        if (StatusValue is not null)
            StatusWithBuff.SetValues(StatusValue);
        UpdateStatusCurrent();
    }

    /// <summary>
    /// Reads the base stats, so buffs do not show here. The cast drops the fraction: 99.9 gives 99.
    /// </summary>
    public override void UpdateTotalStatus() =>
        (TotalAttack, TotalDefence) = ((int)StatusBase.GetValue(StatusData.StatusTypes.Attack), (int)StatusBase.GetValue(StatusData.StatusTypes.Defence));
}
