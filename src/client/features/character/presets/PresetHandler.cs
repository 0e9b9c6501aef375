/*
 * Spreads the server's preset data over the handlers for equipment, costumes, pets, item sets,
 * skills and soul items, and holds the preset count and the active index. ChangePresetIndex only
 * sends a request; the index moves when one of the Handle methods, or
 * UpdateSoulItemPresetByDestruction, calls SetPresetIndex. After a character is selected, the
 * caches are cleared, the parts applied, and count, index and bindings set, before the contents of
 * all presets are requested.
 */
using Engine;
using PresetType = E_CHARACTER_PRESET_TYPE;

/// <summary>The selected character's presets: whole sets of equipment, looks and skills, of which one is active.</summary>
public static partial class PresetHandler
{
    /// <summary>
    /// GetPresetDefaultName uses this as the bound for DefaultNames, so a higher value needs a
    /// default name for each added preset.
    /// </summary>
    public const int MaxPresetCount = 5;

    public static XAction<int> OnPresetCountUpdated { get; } = new();
    public static XAction<int> OnPresetIndexUpdated { get; } = new();

    /// <summary>False hides everything about presets from the player.</summary>
    public static bool UsePreset => ClientConfigDataTable.instance.Get("UsePreset")?.BoolValue ?? true;

    /// <summary>
    /// Valid indexes run from 0 to one below this; 2 holds until SetPresetCount is called.
    /// </summary>
    public static int CurrentPresetCount { get; private set; } = 2;

    /// <summary>-1 before the server has told of any.</summary>
    public static int CurrentPresetIndex { get; private set; } = -1;
    public static PresetType CurrentPresetType => (PresetType)CurrentPresetIndex;

    public static bool IsOffered(ContentLimitInformation limits) => UsePreset && !limits.IsContentLock(E_CONTENT_TYPE.PRESET, 0, 0);

    public static void SetPresetCount(int count)
    {
        // Set before the event, which is raised even if the count is the same as before.
        CurrentPresetCount = count;
        OnPresetCountUpdated.DoEach(count);
    }

    public static void SetPresetIndex(int index, bool forceUpdate)
    {
        // Without force, a repeated index stays silent, so listeners do not redraw for nothing.
        if (!forceUpdate && index == CurrentPresetIndex)
            return;
        CurrentPresetIndex = index;
        OnPresetIndexUpdated.DoEach(index);
    }

    public static void ChangePresetType(PresetType presetType, bool forceChange) => ChangePresetIndex((int)presetType, forceChange);

    /// <summary>Asks the server, unless the player is in the middle of something.</summary>
    public static void ChangePresetIndex(int presetIndex, bool forceChange)
    {
        // The && binds first, so forceChange lifts only the second test. With a count of 2, index
        // 2 is refused even when forced, while index 1 can be asked for again when it is already
        // active.
        if (presetIndex >= CurrentPresetCount || !forceChange && presetIndex == CurrentPresetIndex)
            return;

        // Without a player in the world there is no action to interrupt, so the state counts as
        // Idle and the request goes out.
        var state = CharacterManager.instance is var characters && characters.Exists() && characters.Player.Exists()
            ? characters.Player.Controllers.BController.AIState
            : AIStateTypes.Idle;
        if (state is AIStateTypes.Idle or AIStateTypes.Move or AIStateTypes.StandIdle or AIStateTypes.Returning)
            PacketFlow_Preset.Send_CS_CharacterChangePresetIndex((PresetType)presetIndex);
        else
            UtilCode.ShowBriefNotice(state == AIStateTypes.WingFly ? TextEnum.WING_FLY_MESSAGE_06 : TextEnum.UI_PRESET_MSG_02);
    }

    /// <summary>A switch, asked for or brought by a join.</summary>
    public static void HandleCharacterChangePreset(long characterNumber, Share.CharacterPreset characterPreset, StatusList statusData)
    {
        var type = (PresetType)characterPreset.presetType;
        ApplyParts(characterNumber, characterPreset, statusData);
        ApplySoulItems(characterNumber, type, characterPreset.soulItemPreset, statusData);
        CharacterManager.instance.UpdateControllerData(characterNumber, forceUpdateCooltime: true);

        // Only now, because the parts are put on when their preset is not the current one.
        SetPresetIndex((int)type, forceUpdate: false);
        // Comes after the index has moved, so the status handler finds this preset already active.
        ApplyStatus(characterNumber, type, statusData);
    }

    /// <summary>What the server tells of a character that was just selected.</summary>
    public static void HandleCharacterPresetInfo(long characterNumber, Share.CharacterPreset characterPreset, int presetCount, BindPreset[] bindPreset)
    {
        // Must come first: a full cache left by the character before would let LoadAllPresetInfo
        // answer at once, without asking the server about this one.
        ClearPresetCaches();
        // This call gets no stats from its caller, so the ones worked out on the client are passed
        // along with the parts.
        ApplyParts(characterNumber, characterPreset, CurrentStatusOf(characterNumber));
        CharacterManager.instance.UpdateControllerData(characterNumber, forceUpdateCooltime: false);
        // Has to precede LoadAllPresetInfo, whose check covers only as many presets as this count.
        SetPresetCount(presetCount);
        // Forced, because the newly selected character may have the same index as the one before,
        // and listeners must still redraw.
        SetPresetIndex(characterPreset.presetType, forceUpdate: true);
        SetBindPresets(bindPreset);

        // Dungeons are judged by the preset that is worn there, whichever is on now.
        LoadAllPresetInfo(static _ => AnnounceBindPresets());
    }

    /// <param name="soulItemPresets">What is left in each preset.</param>
    public static void UpdateSoulItemPresetByDestruction(long characterNumber, PresetType presetType, SoulItemPreset[] soulItemPresets, StatusList statusData)
    {
        // The position in the array is the preset's type. With three entries and presetType 1,
        // entry 1 goes to the soul item handler and the cache, entries 0 and 2 to the cache alone.
        foreach (var (index, soulItems) in soulItemPresets.Index())
        {
            if (index == (int)presetType)
                ApplySoulItems(characterNumber, presetType, soulItems, statusData);
            CacheSoulEquipPreset((PresetType)index, soulItems);
        }
        CharacterManager.instance.UpdateControllerData(characterNumber, forceUpdateCooltime: true);
        ApplyStatus(characterNumber, presetType, statusData);
        SetPresetIndex((int)presetType, forceUpdate: false);
    }

    /// <summary>Each part goes to its own handler, as the reply that a request for that part alone would get.</summary>
    private static void ApplyParts(long charNo, Share.CharacterPreset preset, StatusList status)
    {
        const E_RESULT Done = E_RESULT.SUCCESSED;
        // The same preset in two forms, because some of the replies below take a byte and others
        // the enum.
        var (index, type) = ((byte)preset.presetType, (PresetType)preset.presetType);
        PacketFlow_Item.SC_CharacterEquipSet(
            new() { eResult = Done, charNo = charNo, equipSetIdx = index, equipPreset = preset.equipPreset, statusData = status }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterCostumeSet(
            new() { eResult = Done, charNo = charNo, costumeSetIdx = index, costumePreset = preset.costumePreset, statusData = status }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterPetWalkIngSet(
            new() { eResult = Done, charNo = charNo, petSetIdx = index, petPreset = preset.petPreset, statusData = status }, isPresetChange: true);
        PacketFlow_Item.SC_CharacterSetCurrentItemSet(
            new() { eResult = Done, charNo = charNo, presetType = type, currentItemSetIndex = preset.usedItemSetIndex, statusData = status });
        PacketFlow.SC_CharacterSkillPreset(
            new() { eResult = Done, charNo = charNo, skillPresetType = index, skillPreset = preset.skillPreset, statusData = status }, isPresetChange: true);
        PacketFlow_Specialize.Recv_SC_SpecializeActive(
            new() { eResult = Done, charNo = charNo, presetType = type, specializePreset = preset.specializePreset }, isPresetChange: true);
    }

    private static void ApplySoulItems(long charNo, PresetType type, SoulItemPreset soulItems, StatusList status) => PacketFlow_Item.SC_CharacterSoulItemEquipSet(
        new() { result = E_RESULT.SUCCESSED, charNo = charNo, equipSetIdx = (byte)type, soulItemPreset = soulItems, statusData = status }, isPresetChange: true);

    /// <summary>
    /// Marked as coming from a preset change, unlike a status message that arrives by itself.
    /// </summary>
    private static void ApplyStatus(long charNo, PresetType type, StatusList status) =>
        PacketFlow.SC_CharacterStatus(new() { charNo = charNo, presetIdx = (byte)type, statusData = status }, fromPresetChange: true);

    private static StatusList CurrentStatusOf(long characterNumber)
    {
        // An unknown number gives null. Both totals are then 0 and the array holds zeros, so the
        // handlers still get an array of stats.
        var character = CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber);
        // Recalculated before the totals are read, so that they match what the character has on
        // now.
        character?.CalcStatusCurrent();
        return new()
        {
            totalAttackPoint = character?.TotalAttack ?? 0,
            totalDefencePoint = character?.TotalDefence ?? 0,
            statArr = character?.StatusValue?.ToArray() ?? new float[(int)StatusData.StatusTypes.Max - 1],
        };
    }
}
