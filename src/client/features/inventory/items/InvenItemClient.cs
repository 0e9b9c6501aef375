using Engine;

/// <summary>An item that a character holds. It is updated in place, because screens and equipment slots keep pointing to it.</summary>
public sealed partial class InvenItemClient : ItemClient
{
    public const int Invalid_Serial = 0;

    private InvenItemClient(int serial, ItemDataBlock.Handle itemData)
    {
        (this.serial, this.itemData) = (serial, itemData);
        level = itemData.Type == E_ITEM_TYPE.MOONSTONE ? 0 : 1;
        Polishing = new(this);
    }

    /// <summary><see cref="Invalid_Serial"/> for previews and rewards, which nobody holds.</summary>
    public int serial { get; }
    public ItemDataBlock.Handle itemData { get; }
    public long owner_character { get; set; }
    public int level { get; set; }
    public long exp { get; set; }
    public byte over_level { get; set; }
    public byte enchant_level { get; set; }

    /// <summary>Its random options; 0 is empty.</summary>
    public uint[] options { get; } = new uint[6];
    public byte[] bonus_options { get; } = new byte[6];
    public uint[] level_OpenOptions { get; } = new uint[4];
    public PolishingInformation Polishing { get; }

    public uint AttributeOptionIndex { get; private set; }
    public E_ATTRIBUTE_OPTION_TYPE AttributeOptionType { get; set; }
    public long AttributeExp { get; set; }

    /// <summary>In epoch seconds; below 1 for never.</summary>
    public int nEpochTimeExpire { get; set; }
    public bool isLock { get; set; }

    /// <summary>Set by screens: the slot is greyed out.</summary>
    public bool isDisabled { get; set; }

    /// <summary>It is shown for information only, without tags or buttons.</summary>
    public bool IsInfoViewItem { get; set; }

    /// <summary>What a rune would add, as the rune screen works it out.</summary>
    public float MoreValue_IfEquip { get; set; }

    /// <summary>What wearing it would add to attack or defence, as of the last <see cref="CalculateDelta"/>.</summary>
    public int StatDelta { get; private set; }
    public bool IsDeltaCalculated { get; private set; }
    public bool IsNeedUpdateDelta { get; set; }

    public uint index => (uint)itemData.Index;
    public string Name => item_name;
    public override string item_name => itemData.ItemName;
    public override string icon_name => itemData.IconName;
    public override int grade => itemData.grade;
    public override InvenItemClient invenItemClient => this;

    public bool IsStackable => itemData.MaxStack > 1;
    public ItemPartTypes sort_type => ItemDataTable.GetSortType(itemData.Type, itemData.SubType);
    public string grade_text => ItemDataTable.GetGradeText(grade);
    public Color grade_color => ItemDataTable.GetGradeColor(grade, itemData.SubType);
    public int max_level => ItemDataTable.CalcMaxLevel(this);
    public bool HasRandomOption => options.AsSpan().ContainsAnyExcept(0u);
    public AttributeOptionData? AttributeOptionData => AttributeOptionIndex == 0 ? null : AttributeOptionDataTable.instance.GetData((int)AttributeOptionIndex);
    public int AttributeLevel => AttributeOptionData?.AttributeLevel ?? 0;

    public static InvenItemClient? GetInvenItemClient(ItemClient? itemClient) => itemClient?.invenItemClient;

    public static bool IsValidSerial(int serial) => serial != Invalid_Serial;

    /// <summary>Null for an item that the table lacks, as with every other way to create one.</summary>
    public static InvenItemClient? Create(uint key, int serial) =>
        ItemDataTable.instance.TryGetValue((int)key, out var itemData) ? new(serial, itemData) : null;

    public static InvenItemClient? Create(InvenItem record)
    {
        var item = Create(record.dwItemIndex, record.itemSerial);
        item?.SetField(record);
        return item;
    }

    /// <summary>An item that nobody holds.</summary>
    public static InvenItemClient? Create(ItemDataBlock.Handle itemData) => itemData.IsNull ? null : new(Invalid_Serial, itemData);

    public static InvenItemClient? Create(ItemDataBlock.Handle itemData, int level) => itemData.IsNull ? null : new(Invalid_Serial, itemData) { level = level };

    /// <summary>A copy that never expires.</summary>
    public static InvenItemClient Create(InvenItemClient item)
    {
        var copy = new InvenItemClient(item.serial, item.itemData);
        copy.SetField(item);
        return copy;
    }

    public bool IsValidSerial() => IsValidSerial(serial);

    public void CalculateDelta() => (StatDelta, IsDeltaCalculated) = (UtilCode.CalculateStatDelta(this), true);

    public void SetAttributeIndex(uint index)
    {
        AttributeOptionIndex = index;
        AttributeOptionType = index == 0 ? E_ATTRIBUTE_OPTION_TYPE.NONE : AttributeOptionDataTable.instance.GetOptionType((int)index);
    }

    public void SetField(InvenItem record)
    {
        owner_character = record.ownerCharNo;
        stack_count = record.wStackCnt;
        (level, exp, over_level) = (record.nLv, record.i64Exp, record.byOverLv);
        (Polishing.Level, Polishing.Exp) = (record.polishLv, record.polishExp);
        Copy(record.polishOptionIndex, Polishing.OptionIndices);
        Polishing.ValidateOptionIndices();
        Copy(record.pOptionIndex, options);
        Copy(record.bonusOptions, bonus_options);
        Copy(record.lvOptionIndex, level_OpenOptions);
        (nEpochTimeExpire, isLock, enchant_level) = (record.nEpochTimeExpire, record.isLock, record.magicEnchantLv);
        SetSoulStones(record.soulStoneSocketArr);
        SetAttributeIndex(record.attributeOptionIndex);
        AttributeExp = record.attributeExp;
    }

    /// <summary>Takes every stored value but the expiry time.</summary>
    public void SetField(InvenItemClient source) => SetField(source.ToInvenItem() with { nEpochTimeExpire = nEpochTimeExpire });

    /// <summary>The record has no item type, so it must not be sent as it is.</summary>
    public InvenItem ToInvenItem() => new()
    {
        itemSerial = serial,
        ownerCharNo = owner_character,
        dwItemIndex = index,
        wStackCnt = (ushort)stack_count,
        nLv = level,
        i64Exp = exp,
        byOverLv = over_level,
        pOptionIndex = [.. options],
        bonusOptions = [.. bonus_options],
        lvOptionIndex = [.. level_OpenOptions],
        soulStoneSocketArr = [.. soul_stones],
        nEpochTimeExpire = nEpochTimeExpire,
        isLock = isLock,
        magicEnchantLv = enchant_level,
        polishExp = Polishing.Exp,
        polishLv = Polishing.Level,
        polishOptionIndex = Polishing.OptionIndices,
        attributeOptionIndex = AttributeOptionIndex,
        attributeExp = AttributeExp,
    };

    private static void Copy<T>(T[]? source, T[] destination) => UtilCode.ArrayCopyAndClearRest(source ?? [], destination);
}
