/*
 * Keeps an editable copy of the three slot arrays and turns changes to it into requests.
 * ResetEditSpecializeSkill fills the copy from the state; until then it is empty, so it has to run
 * before editing. Equipping and removing change the copy and propose it at once, while switching
 * changes it and leaves the proposal to a later SpecializeActive. The state's own slots are not
 * written here. Reinforcing and resetting points bypass the copy and go from a check of points or
 * cash to a request or a message.
 */
using static SpecializeActiveType;

/// <summary>Turns what the player does on the specialisation screen into requests. Slots are changed in a copy, which is proposed as a whole.</summary>
public sealed class SpecializeManager : Singleton<SpecializeManager>
{
    public SpecializeInfo?[] EditActiveSpecializeSkill { get; } = new SpecializeInfo?[SpecializeInformation.ActiveSlots];
    public SpecializeInfo?[] EditPassiveSpecializeSkill { get; } = new SpecializeInfo?[SpecializeInformation.PassiveSlots];
    public SpecializeInfo?[] EditChainSpecializeSkill { get; } = new SpecializeInfo?[SpecializeInformation.ChainSlots];

    private static SpecializeInformation State => UserDataStorage.SpecializeInfo.Value;

    /// <summary>
    /// Compares position by position and by reference. Two swapped skills therefore count as a
    /// change, and so do infos from before the state's last Init.
    /// </summary>
    public static bool IsDirtyEditSpecializeSkill(SpecializeInfo?[] edit, SpecializeInfo?[] committed) => !edit.SequenceEqual(committed);

    /// <summary>
    /// Counts the filled slots wherever they are: three among ten pass a limit of 3. A null array
    /// gives a null count, and the comparison is then false.
    /// </summary>
    public static bool CheckSpecializeSkillCount(int limit, SpecializeInfo?[]? infos) => infos?.Count(static info => info is not null) <= limit;

    /// <summary>
    /// The copy's arrays are as long as the state's, which CopyTo relies on.
    /// </summary>
    public void ResetEditSpecializeSkill()
    {
        foreach (var kind in SpecializeInformation.Kinds)
            State.GetEquipSpecializeInfosByType(kind).CopyTo(GetEditSpecializeInfosByType(kind), 0);
    }

    /// <summary>
    /// Hands out the array itself, so writing to the result edits the copy. Another kind gives an
    /// empty array, which callers use to let null fall through.
    /// </summary>
    public SpecializeInfo?[] GetEditSpecializeInfosByType(SpecializeActiveType kind) => kind switch
    {
        ActiveSkill => EditActiveSpecializeSkill,
        PassiveSkill => EditPassiveSpecializeSkill,
        ChainSkill => EditChainSpecializeSkill,
        _ => [],
    };

    /// <summary>
    /// Gives -1 when the array is full. Slots that the level has not opened are searched as well;
    /// their number is checked on proposing.
    /// </summary>
    public int GetEmptySlotIndex(SpecializeActiveType kind) => System.Array.IndexOf(GetEditSpecializeInfosByType(kind), null);

    /// <summary>Does nothing for one that is locked or equipped, or for a slot that is taken.</summary>
    public void ActiveSpecializeSkillSlot(SpecializeInfo? info, int slotIndex)
    {
        var slots = GetEditSpecializeInfosByType(info?.ActiveType ?? None);
        if (info is not null && (info.Locked || SlotOf(info) >= 0 || slots.ElementAtOrDefault(slotIndex) is not null))
            return;

        // A null info has an empty array and an index such as -1 fails the test, so nothing is
        // placed. The proposal below still runs and sends what earlier switches have changed.
        if ((uint)slotIndex < slots.Length)
            slots[slotIndex] = info;
        SpecializeActive();
    }

    public void InActiveSpecializeSkillSlot(SpecializeInfo? info)
    {
        if (info is not null && SlotOf(info) is >= 0 and var slot)
            GetEditSpecializeInfosByType(info.ActiveType)[slot] = null;
        SpecializeActive();
    }

    /// <summary>Moves or swaps within the copy, and sends nothing. Passive ones leave no gaps that way.</summary>
    public bool SwitchSpecializeSkillSlot(SpecializeInfo? info, int slotIndex)
    {
        var slots = GetEditSpecializeInfosByType(info?.ActiveType ?? None);
        if (info is null || (uint)slotIndex >= slots.Length || SlotOf(info) is var from && from == slotIndex)
            return false;

        // With passive slots A, B, empty, empty, putting a new C on index 3 places it at index 2.
        // Moving A to index 3 is refused, because it would leave a hole at the front.
        var isGap = info.ActiveType == PassiveSkill && slots[slotIndex] is null;
        // One that is not equipped yet takes the slot and pushes out what was there; one that is
        // equipped trades places.
        if (from < 0)
            slots[isGap ? GetEmptySlotIndex(PassiveSkill) : slotIndex] = info;
        else if (!isGap)
            (slots[slotIndex], slots[from]) = (slots[from], slots[slotIndex]);
        return from < 0 || !isGap;
    }

    public bool SpecializeActive() => SpecializeActive(EditActiveSpecializeSkill, EditPassiveSpecializeSkill, EditChainSpecializeSkill);

    /// <summary>True when a request was sent. A proposal that is not sent is forgotten.</summary>
    public bool SpecializeActive(SpecializeInfo?[] active, SpecializeInfo?[] passive, SpecializeInfo?[] chain)
    {
        (SpecializeActiveType Kind, SpecializeInfo?[] Slots)[] proposal = [(ActiveSkill, active), (PassiveSkill, passive), (ChainSkill, chain)];
        // The order matters: sending is the last step, reached when some kind differs and every
        // kind fits its opened slots. A change in one kind sends all three.
        var isSent = proposal.Any(static part => IsDirtyEditSpecializeSkill(part.Slots, State.GetEquipSpecializeInfosByType(part.Kind)))
            && proposal.All(static part => CheckSpecializeSkillCount(State.GetSlotCountByType(part.Kind), part.Slots))
            && PacketFlow_Specialize.Send_CS_SpecializeActive(PresetHandler.CurrentPresetType, active, passive, chain);
        // Resets the manager's own copy, even when other arrays were passed in. After a successful
        // send the copy keeps the proposal.
        if (!isSent)
            ResetEditSpecializeSkill();
        return isSent;
    }

    /// <param name="specializeIndex">The level to reach.</param>
    public void SpecializeReinforce(int specializeIndex)
    {
        if (SpecializeDataTable.instance.GetItemFromPool(specializeIndex) is not { } row)
            return;

        LatePresses.TakeAsOne();
        // Points that just match the cost are enough: with 3 left, a cost of 3 is sent. The cost
        // is that of the level to reach, and nothing is deducted here.
        if (State.RemainSpecializeSkillPoint >= row.ReinforceCost)
            PacketFlow_Specialize.Send_CS_SpecializeReinforce(specializeIndex);
        else
            UI_BMessageBox.Show(TextEnum.AWAKEN_SPECIALIZE_02);
    }

    public void ResetSpecializeLearnSkill()
    {
        var price = CommonConfigDataTable.instance.GetItemFromPool(CommonConfigData.Keys.SpecializeReinforceReset)?.IntValue ?? 0;
        // Checked before any price, so that nobody is asked to pay when no point has been used.
        if (State.UsedSpecializeSkillPoint < 1)
        {
            UI_BMessageBox.Show(TextEnum.UI_SPECIALIZE_CAN_NOT_RESET);
        }
        else if (UserDataStorage.AccountInfo.Value.SelectedCharacterCash < price)
        {
            // With too little character cash the payment supplies the amount for the request; the
            // branch below sends 0 after the player confirms.
            CashPayment.TryPay(price, "PRODUCT_INFO_SPECIALIZE_RESET", static (userCash, _) => PacketFlow_Specialize.Send_CS_SpecializeReinforceReset(userCash));
        }
        else
        {
            UI_BMessageBox.ShowPay(TextEnum.UI_SPECIALIZE_RESET_REINFORCE2.Text(), TextEnum.UI_SPECIALIZE_RESET_REINFORCE.Text(),
                price, CurrencyType.CharacterCash, useCancelButton: true, int.MaxValue)
                .OnOK = static () => PacketFlow_Specialize.Send_CS_SpecializeReinforceReset(0);
        }
    }

    /// <summary>
    /// Searches the state's slots, not the copy, and gives -1 when the skill is in none. Matching
    /// by skill level index rather than by object still works after the infos were made anew.
    /// </summary>
    private static int SlotOf(SpecializeInfo info) => State.GetActiveSkillSlotIndex(info.ActiveType, info.Data.SkillLevelIndex);
}
