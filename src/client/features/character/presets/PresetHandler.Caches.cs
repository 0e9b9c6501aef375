/*
 * Keeps, for each preset, the serials of its equipment, costumes, pets and soul items together
 * with its stats. An entry is made at first access, so a lookup can return a preset whose parts
 * are still null. LoadAllPresetInfo answers at once when the parts of all presets in the current
 * count are known; otherwise it queues the callback and sends a request, and
 * HandleLoadAllPresetInfo raises the queue.
 */
using PresetType = E_CHARACTER_PRESET_TYPE;

// What the client has heard of each preset, the active one or not.
public static partial class PresetHandler
{
    private static readonly Dictionary<PresetType, CachedPreset> s_Presets = [];

    /// <summary>Those who wait for <see cref="LoadAllPresetInfo"/>.</summary>
    private static Action<bool>? OnAllPresetInfoLoaded;

    public static XAction<PresetType> OnCachePresetStatusUpdated { get; } = new();

    public static void ClearPresetCaches() => s_Presets.Clear();

    public static void CacheCharacterPreset(Share.CharacterPreset characterPreset)
    {
        var type = (PresetType)characterPreset.presetType;
        CacheEquipPreset(type, characterPreset.equipPreset);
        CacheCostumePreset(type, characterPreset.costumePreset);
        CachePetPreset(type, characterPreset.petPreset);
        CacheSoulEquipPreset(type, characterPreset.soulItemPreset);
    }

    /// <summary>
    /// The spread copies the serials into an array of its own. An empty array counts as known,
    /// while null means not told yet.
    /// </summary>
    public static void CacheEquipPreset(PresetType presetType, EquipPreset preset) => CacheOf(presetType).Equipment = [.. preset.snArr];

    public static void CacheCostumePreset(PresetType presetType, CostumePreset preset) => CacheOf(presetType).Costumes = [.. preset.snArr];

    public static void CachePetPreset(PresetType presetType, PetPreset preset) => CacheOf(presetType).Pets = [.. preset.snArr];

    public static void CacheSoulEquipPreset(PresetType presetType, SoulItemPreset preset) => CacheOf(presetType).SoulItems = [.. preset.snArr];

    public static void CachePresetStatus(PresetType presetType, StatusList presetStatusList)
    {
        // Stored before the event, so that a listener that reads the stats back gets the new ones.
        CacheOf(presetType).Status = presetStatusList;
        OnCachePresetStatusUpdated.DoEach(presetType);
    }

    /// <summary>Zero, and without an array of stats, while none is known.</summary>
    public static StatusList GetCachedPresetStatusList(PresetType presetType) => CacheOf(presetType).Status;

    /// <summary>
    /// Stats are not part of the test, so a preset can count as cached while they are still zero.
    /// With a count of 2, types 0 and 1 are checked.
    /// </summary>
    public static bool IsAllPresetCached() => Enumerable.Range(0, CurrentPresetCount)
        .All(index => CacheOf((PresetType)index) is { Equipment: not null, Costumes: not null, Pets: not null, SoulItems: not null });

    /// <param name="onAllPresetLoaded">Called once, with whether all presets are known now.</param>
    public static void LoadAllPresetInfo(Action<bool>? onAllPresetLoaded)
    {
        if (IsAllPresetCached())
        {
            onAllPresetLoaded?.Invoke(true);
            return;
        }
        // Queued before the request goes out, so the callback is in place whenever the answer
        // comes.
        OnAllPresetInfoLoaded += onAllPresetLoaded;
        PacketFlow_Preset.Send_CS_CharacterDressAllInfo();
    }

    public static void HandleLoadAllPresetInfo(bool isSucceeded) => PacketFlow.RaiseOnce(ref OnAllPresetInfoLoaded, isSucceeded);

    public static bool IsEquipedInPresets(InvenItemClient? item)
    {
        foreach (var preset in s_Presets.Values)
        {
            // The item's part picks the one list that is searched. A list that is null becomes an
            // empty span, so a preset not told yet counts as not wearing the item.
            if (item?.IsValidSerial() == true && preset.SerialsFor(item.sort_type).AsSpan().Contains(item.serial))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Adds a missing entry, so it must not be called while s_Presets is being enumerated.
    /// </summary>
    private static CachedPreset CacheOf(PresetType type) => s_Presets.TryGetValue(type, out var preset) ? preset : s_Presets[type] = new();

    /// <summary>A part is null until the server has told it.</summary>
    private sealed class CachedPreset
    {
        public int[]? Equipment, Costumes, Pets, SoulItems;
        public StatusList Status;

        public int[]? SerialsFor(ItemPartTypes part) => part switch
        {
            ItemPartTypes.WEAPON or ItemPartTypes.ARMOR or ItemPartTypes.ACCESSORY or ItemPartTypes.WING => Equipment,
            ItemPartTypes.COSTUME or ItemPartTypes.FACE or ItemPartTypes.COSTUME_WING or ItemPartTypes.COSTUME_WEAPON => Costumes,
            ItemPartTypes.PET => Pets,
            ItemPartTypes.SOUL_WEAPON or ItemPartTypes.SOUL_ARMOR => SoulItems,
            _ => null,
        };
    }
}
