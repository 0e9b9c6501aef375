/*
 * Shows an item's active and passive skills in slots and handles taps on them. UpdateSkills
 * refills a growing pool of slots for each item; an ethos weapon takes its active skills from the
 * weapon attached to it. Those slots get a press handler, which, like the empty slot, leads to
 * ChooseEthosSkill while the selector is closed. While it is open, a press on a filled slot goes
 * to that slot, and a click closes the selector.
 */
using System.Numerics;
using Engine;

// The skills that come with the item, and an ethos weapon's choice among those of its attached weapons.
public sealed partial class UI_ItemInfo_Popup
{
    /// <summary>
    /// The first entry is the template itself; copies join it when an item needs more and are kept
    /// for later items.
    /// </summary>
    private List<UI_SkillSlot>? m_SkillSlotList;

    public UI_SkillSlot m_SkillSlotTemplate;
    public SceneObject m_EmptyEthosSkillSlotObject;
    public UI_EthosSkillSelector m_EthosSkillSelector;

    public void OnEmptySkillSlotButtonClicked() => OnSkillSlotButtonPressed(null);

    public void OnSkillSlotButtonPressed(UI_SkillSlot? slot)
    {
        // Presses count only for an item that belongs to the selected character.
        if (invenItemClient is not { } item || item.owner_character != UserDataStorage.AccountInfo.Value.SelectedCharacterNumber)
            return;

        if (!m_EthosSkillSelector.Owner.Active)
            ChooseEthosSkill(item, slot.Exists() ? slot.Owner : m_EmptyEthosSkillSlotObject);
        else if (!slot.Exists())
            m_EthosSkillSelector.SetActiveObject(false);
        else
            slot.OnClickSlot();
    }

    public void OnSkillSlotButtonClicked(UI_SkillSlot slot)
    {
        if (m_EthosSkillSelector.Owner.Active)
            m_EthosSkillSelector.SetActiveObject(false);
        else
            slot.OnClickSlot();
    }

    private void ChooseEthosSkill(InvenItemClient item, SceneObject at)
    {
        // When no skill can be chosen, the request goes to the listeners of OnEthosWeaponEquip and
        // the selector stays closed.
        if (!item.CanSelectEthosSkill)
        {
            OnEthosWeaponEquip.DoEach(this, item);
            return;
        }

        m_EthosSkillSelector.Owner.SetParent(at);
        m_EthosSkillSelector.rectTransform.Place = Vector2.Zero;
        m_EthosSkillSelector.m_ClickOutsideChecker.ResetAdditionalCheckTransform(at); // A tap on the slot hides it by itself.
        m_EthosSkillSelector.UpdateView(item);
    }

    private void UpdateSkills(InvenItemClient item)
    {
        // The selector may still hang under a slot from an earlier choice, so it is given null
        // before the slots are reused.
        m_EthosSkillSelector.UpdateView(null);
        var (slots, used) = (m_SkillSlotList ??= [m_SkillSlotTemplate], 0);
        // This is null only for an ethos weapon with nothing attached: the empty slot then shows
        // and there are no active skills. The passive skills below come from the item itself in
        // either case.
        var source = IsEthosWeapon(item) ? item.EthosSkillEquipWeapon : item;
        m_EmptyEthosSkillSlotObject.Active = source is null;

        int[] actives = source?.itemData is { } weapon ? [weapon.refSkillIndex1, weapon.refSkillIndex2, weapon.refSkillIndex3, weapon.refSkillIndex4] : [];
        foreach (var skill in actives.Where(index => SkillDataTable.instance.GetSkill(index) is not null))
        {
            var slot = NextSlot();
            slot.SetSkillInfo(skill, source!.grade, source);
            if (!IsEthosWeapon(item))
                continue;

            slot.SetSpecializeAttributeMarker(source);
            slot.OnButtonPressed = OnSkillSlotButtonPressed;
        }

        var data = item.itemData;
        int[] passives = [data.refSkillIndexPassive1, data.refSkillIndexPassive2, data.refSkillIndexPassive3, data.refSkillIndexPassive4];
        foreach (var skill in passives.Where(index => SkillDataTable.instance.GetSkillPassive(index) is not null))
            NextSlot().SetPassiveSkillInfo(skill, 1, item);
        foreach (var slot in slots.Skip(used))
            slot.SetActiveObject(false);

        // Takes the next pooled slot, or a new copy once the pool is used up, and resets its
        // handlers, since an ethos weapon shown earlier may have left a press handler on it. With
        // five slots and three skills, the last two end up hidden.
        UI_SkillSlot NextSlot()
        {
            if (used == slots.Count)
                slots.Add(m_SkillSlotTemplate.ShowCopy(m_SkillSlotTemplate.Owner.Parent));
            var slot = slots[used++];
            slot.SetActiveObject(true);
            (slot.OnButtonPressed, slot.OnButtonClicked) = (null, OnSkillSlotButtonClicked);
            return slot;
        }
    }
}
