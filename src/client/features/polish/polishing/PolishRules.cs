using static E_ITEM_SUB_TYPE;
using Kind = E_ITEM_POLISH_MATERIAL_TYPE;

/// <summary>Why an item takes no polishing now.</summary>
public enum PolishBlock
{
    None,
    ItemLevel,
    Complete,
    SocketClosed,
}

/// <summary>What polishing takes and gives, for the preview and the server alike.</summary>
public readonly struct PolishRules(ItemPolishDataTable table)
{
    public const int Sockets = 3, LowestGrade = 6;

    private const int LowestMaterialGrade = 4;

    public static PolishRules Loaded => new(ItemPolishDataTable.instance);

    public Range LevelsOf(int socket) => table.LevelFacadeData.TotalLevelRanges_AtOption[socket];

    public bool CanOpen(GrowthItem item, int socket) =>
        item.Level >= item.MaxLevel && item.PolishOption(socket) == 0 && (socket == 0 || item.PolishLevel >= LevelsOf(socket - 1).Max);

    public PolishBlock BlockOf(GrowthItem item) => table.GetWorkingOptionIndex(item.PolishLevel) switch
    {
        _ when item.Level < item.MaxLevel => PolishBlock.ItemLevel,
        _ when item.PolishLevel >= LevelsOf(Sockets - 1).Max => PolishBlock.Complete,
        var socket when socket < 0 || item.PolishLevel >= LevelsOf(socket).Max => PolishBlock.SocketClosed,
        _ => PolishBlock.None,
    };

    /// <summary>Its level is passed with a fixed material, not with experience.</summary>
    public bool IsAtStep(GrowthItem item) => table.LevelDataDictionary.GetValueOrDefault(item.PolishLevel)?.IsUpgradeMode() == true;

    public bool Feeds(GrowthItem main, GrowthItem material)
    {
        if (material is not { IsLocked: false, Expires: false, HasSoulStones: false } || material.Serial == main.Serial || BlockOf(main) != PolishBlock.None
            || (material.Type != main.Type && material.Type != E_ITEM_TYPE.ESSENCE) || !GrowthRules.FeedsLevel(main, material) || material.IsEthosWeapon)
            return false;

        return table.GetUpgradeMaterialData(main) is { } step
            ? material.Index == step.RefItemIndex
            : material.Grade >= LowestMaterialGrade && KindOf(material.SubType) == KindOf(main.SubType);
    }

    /// <summary>What one material costs and gives; nothing for one that the tables do not know.</summary>
    public (long Coin, long Exp) ValueOf(GrowthItem main, GrowthItem material)
    {
        var rows = table.CostDataList.FindAll(row => (row.ItemType, row.MainGrade, row.MaterialGrade) == (material.SubType.ToItemPolishMaterialType(), main.Grade, material.Grade));
        if ((rows.Find(row => row.ItemIndex == material.Index) ?? rows.Find(static row => row.ItemIndex == 0)) is not { } cost)
            return default;

        var extra = material.Type == E_ITEM_TYPE.ESSENCE ? null : table.CostAddDataList.Find(row => (row.MaterialGrade, row.MaterialLv) == (material.Grade, material.Level));
        return ((long)cost.Coin + (extra?.AddCoin ?? 0), (long)cost.Exp + (extra?.AddExp ?? 0));
    }

    /// <summary>The experience that the item can take before the next step, or before its socket is full.</summary>
    public long RoomOf(GrowthItem item) =>
        table.GetWorkingOptionIndex(item.PolishLevel) < 0 ? 0 : Math.Max(table.GetCurrentStepMaxLevelData(item.PolishLevel).ExpAccum - item.PolishExp, 0);

    /// <summary>What lies beyond the next step is lost.</summary>
    public (int Level, long Exp) AfterGaining(GrowthItem item, long gain)
    {
        var exp = item.PolishExp + Math.Min(gain, RoomOf(item));
        return (LevelAt(item.PolishLevel, exp), exp);
    }

    /// <summary>A level that is full gives way to the next, but for a step and the last of its socket.</summary>
    public int LevelAt(int startLevel, long exp)
    {
        var (level, last) = (startLevel, table.GetWorkingOptionIndex(startLevel) is >= 0 and var socket ? LevelsOf(socket).Max : startLevel);
        while (level < last && table.LevelDataDictionary[level] is { NeedsMaterial: false } row && exp >= row.ExpAccum)
            level++;
        return level;
    }

    private static Kind KindOf(E_ITEM_SUB_TYPE subType) => subType switch
    {
        ESSENCE_WEAPON => Kind.WEAPON,
        ESSENCE_ARMOR => Kind.ARMOR,
        ESSENCE_ACCESSORY => Kind.ACC,
        _ => subType.ToItemPolishMaterialType(),
    };
}

public static class PolishStats
{
    /// <summary>What an option is worth in a socket at a level of polishing; null for a closed socket.</summary>
    public static StatusObjectData? Of(int socket, uint option, int level, bool includeLevel = false) =>
        ItemPolishDataTable.instance is var table && table.OptionDataDictionary.TryGetValue((int)option, out var row)
            ? StatusObjectData.Create(row.RefStatusIndex, table.GetOptionIncreasedRoughValue(socket, row.Index, level, includeLevel))
            : null;

    public static StatusObjectData? Of(InvenItemClient item, int socket) => Of(socket, item.Polishing.OptionIndices[socket], item.Polishing.Level);

    /// <summary>A line for each open socket, with what it gains up to another level.</summary>
    public static void Show(UI_StatusText[] lines, InvenItemClient item, int expectedLevel)
    {
        for (var socket = 0; socket < PolishRules.Sockets; socket++)
            lines[socket].ShowStat(Of(item, socket), Of(socket, item.Polishing.OptionIndices[socket], expectedLevel));
    }
}
