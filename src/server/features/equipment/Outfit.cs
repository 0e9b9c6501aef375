namespace Server;

/// <summary>A character's presets, of which it wears one.</summary>
internal sealed class Outfit
{
    private const int FirstCount = 2;

    /// <summary>The first ones are made when they are first asked for.</summary>
    public List<Preset> Presets { get; } = [];
    public int Active { get; set; }

    /// <summary>What was worn before a map's own preset; null while none is on.</summary>
    public int? Usual { get; set; }

    /// <summary>The preset that is put on for a group of maps.</summary>
    public Dictionary<int, E_CHARACTER_PRESET_TYPE> Bindings { get; } = [];

    /// <summary>The pieces of item sets that the character has ever owned.</summary>
    public List<int> SetPieces { get; } = [];

    /// <summary>Null for one that the character does not have.</summary>
    public Preset? this[int index] => All().ElementAtOrDefault(index);

    public List<Preset> All()
    {
        while (Presets.Count < FirstCount)
            Presets.Add(new Preset());
        return Presets;
    }

    public Preset Worn() => All()[Active];

    public bool Holds(int serial) => Presets.Exists(preset => preset.Slots().Any(serials => serials.Contains(serial)));
}

/// <summary>The serials of what is worn, by slot; 0 is an empty slot.</summary>
internal sealed class Preset
{
    public EquipPreset Gear = new() { snArr = new int[(int)E_CHARACTER_EQUIP_SLOT.MAX], isVisibleHead = true, isVisibleWing = true };
    public CostumePreset Costumes = new() { snArr = new int[(int)E_CHARACTER_COSTUME_SLOT.MAX], visible = [.. Enumerable.Repeat(true, (int)E_CHARACTER_COSTUME_SLOT.MAX)] };
    public PetPreset Pets = new() { snArr = new int[(int)E_CHARACTER_PET_SLOT.MAX], visible = [.. Enumerable.Repeat((byte)1, (int)E_CHARACTER_PET_SLOT.MAX)] };
    public SoulItemPreset SoulItems = new() { snArr = new int[(int)E_CHARACTER_SOUL_ITEM_SLOT.MAX] };
    public uint ItemSet;

    public bool IsEmpty => Slots().All(static serials => serials.All(static serial => serial == 0));

    public Preset Copy() => new()
    {
        Gear = Gear with { snArr = [.. Gear.snArr] },
        Costumes = Costumes with { snArr = [.. Costumes.snArr], visible = [.. Costumes.visible] },
        Pets = Pets with { snArr = [.. Pets.snArr], visible = [.. Pets.visible] },
        SoulItems = SoulItems with { snArr = [.. SoulItems.snArr] },
        ItemSet = ItemSet,
    };

    /// <summary>In the order in which the client sums up their stats.</summary>
    public int[][] Slots() => [Gear.snArr, Costumes.snArr, Pets.snArr, SoulItems.snArr];
}

/// <summary>An empty preset was asked for, and has become a copy of the worn one.</summary>
internal sealed record PresetCopied(Character Character, int From, int To);
