/*
 * Binds the skills of the player's ActiveSkillController to the pad's buttons and decides which
 * slots are shown, empty or locked. FollowSkills subscribes to cool-down, level, preset, equipment
 * and specialisation events; their handlers rebind the pad through InitCoolTime, or one group of
 * slots through PlayerEquipChanged or InitSpecializeSkill. The bindings all end in SetButton,
 * which applies the lock rules and updates the button's view. Skills and Data read
 * m_CharacterObject, so it must be set before a slot is bound.
 */
using Engine;

// Which skill lies in which slot.
public sealed partial class UI_ActionSlotPad
{
    /// <summary>
    /// Positions in the controller's zero-based lists, not SlotIndex values: list entry 5 goes to
    /// SKILL6, whose SlotIndex is 11.
    /// </summary>
    private const int SubWeaponSkill = 4;
    private const int SixthSkill = 5;
    private const int WeaponSpecialization = 2;
    private const int SpecializationCount = 3;

    private ActiveSkillController Skills => m_CharacterObject!.Controllers.ActiveSkillController;
    private CharacterObjectData Data => m_CharacterObject!.CharacterData;

    /// <summary>Binds every slot anew.</summary>
    public void InitCoolTime(bool updateSpecialSkillCoolTime)
    {
        SetButton(SlotIndex.ATTACK, At(Skills.Attacks, 0), CoolDownOf(At(Skills.AttackLevelDatas, 0)));
        for (var i = 0; i < ClassSkillCount; i++)
        {
            // Without a record the open level is 0, so the slot is not locked for want of a level.
            var openLevel = Data.Record?.GetSkillSlotOpenLevel(i) ?? 0;
            BindSkill(SlotIndex.SKILL1 + i, i, Data.Level < openLevel, openLevel);
        }
        SetButton(SlotIndex.EVASION, Skills.SkillEvade, Skills.EvadeCoolDownTimeMax);
        if (GameAppPrePlay.IsPrePlay)
            return;

        BindEquipmentSkills();
        // The transformation's attack needs both its skill and its level data; with either
        // missing, the slot keeps what it had.
        if (Skills.SkillAwakenTransformAttack is { } attack && Skills.SkillLevelDataAwakenTransformAttack is { IsNotNull: true } levelData)
            SetButton(SlotIndex.AWAKENTRANSFORMATTACK, attack, levelData.CoolDown);
        if (!updateSpecialSkillCoolTime)
            return;

        // InitSpecializeSkill skips the weapon's slot while it is closed, so
        // BindWeaponSpecialization must follow to fill it or show its lock.
        InitSpecializeSkill(-1);
        BindWeaponSpecialization();
    }

    /// <summary>A slot that holds a skill never shows a lock.</summary>
    public void SetButton(SlotIndex index, Skill? skill, float skillCoolDownTime, bool isLocked = false, int lockFreeLevel = -1)
    {
        var (button, isSkill) = (ButtonOf(index), skill is not null);
        // Only these two slots change visibility here: AWAKENTRANSFORM by the character's
        // awakening grade, even without a skill, and SKILL6 by whether it holds one.
        if (index == SlotIndex.AWAKENTRANSFORM)
            ShowButton(index, UtilCode.IsReachAwakenGrade(Data.CharacterTableIndex, (int)AwakenGrade.Grade_3));
        else if (index == SlotIndex.SKILL6)
            ShowButton(index, isSkill);

        // An empty slot gets cool-down 0, whatever was passed. The specialised range spans the
        // values 7 to 14, so SPECIALIZESIEGE (10) and SKILL6 (11) fall in it too; renumbering
        // SlotIndex would change what counts.
        button.UpdateView(
            skill, isSkill ? skillCoolDownTime : 0, isSkill ? -1 : lockFreeLevel, isLocked && !isSkill,
            isSpecialize: index is >= SlotIndex.SPECIALIZE1 and <= SlotIndex.SPECIALIZECHAIN3, isSkill,
            isWeaponSkill: index == SlotIndex.SPECIALIZE3, isSkill5: index == SlotIndex.SKILL5,
            isAwakenTransform: index == SlotIndex.AWAKENTRANSFORM, isActiveSkill: false);
    }

    /// <param name="nChagneSlot">The one specialisation that changed; negative for all.</param>
    public void InitSpecializeSkill(int nChagneSlot)
    {
        var status = CharacterStatusDataTable.instance.GetItem(Data.CharacterTableIndex, Data.Level);
        // The table's count is capped by the skills present. With 3 open slots in the table and 2
        // list entries, slots 0 and 1 can be bound and slot 2 is left to BindWeaponSpecialization.
        // Without a status row the count is 0.
        var openCount = Math.Clamp(status.IsNotNull ? status.SpecializeActiveSkillSlotCount : 0, 0, Skills.SkillSpecialize.Count);
        for (var i = 0; i < SpecializationCount; i++)
        {
            var skill = At(Skills.SkillSpecialize, i);
            // An open slot is rebound if its skill is missing, or if the change names it or is
            // negative; otherwise its present view stays.
            if (i < openCount && (skill is null || nChagneSlot < 0 || nChagneSlot == i))
                SetButton(SlotIndex.SPECIALIZE1 + i, skill, At(Skills.SpecializeCoolDownTimeMax, i));
            else if (i >= openCount && i != WeaponSpecialization)
                LockUntilLevel(SlotIndex.SPECIALIZE1, SpecializeActiveType.ActiveSkill, i);
        }
        UpdateSiegeSpecialize();

        // The cap by the list's length is what lets the loop index SkillSpecializeChain directly.
        var chainCount = Math.Min(status.IsNotNull ? status.SpecializeChainSkillSlotCount : 0, Skills.SkillSpecializeChain.Count);
        for (var i = 0; i < SpecializationCount; i++)
        {
            if (i < chainCount)
                SetButton(SlotIndex.SPECIALIZECHAIN1 + i, Skills.SkillSpecializeChain[i], At(Skills.SpecializeChainCoolDownTimeMax, i));
            else
                LockUntilLevel(SlotIndex.SPECIALIZECHAIN1, SpecializeActiveType.ChainSkill, i);
        }
    }

    public void UpdateSiegeSpecialize()
    {
        // The existence test must stand before the reads of AwakenTransformState and Skills, which
        // need a character.
        var isShown = Scene.IsSiegeWarOrSkirmishScene() && m_CharacterObject.Exists()
            && !UtilCode.IsAwakenTransformationIncludeWaitingSkill(m_CharacterObject.AwakenTransformState)
            && Skills.SkillLevelDataSpecializeSiege.IsNotNull;
        ShowButton(SlotIndex.SPECIALIZESIEGE, isShown);
        if (isShown)
            SetButton(SlotIndex.SPECIALIZESIEGE, Skills.SkillSpecializeSiege, Skills.SpecializeSiegeCoolDownTimeMax);
    }

    public void PlayerEquipChanged()
    {
        BindWeaponSpecialization();
        BindEquipmentSkills();
        CheckEthosWeaponSkill();
    }

    public void UpdateAwakenSkillButton(bool isTransform) => BindSkill(SlotIndex.SKILL1, 0, isLocked: !isTransform);

    /// <summary>Once a cut-scene has hidden the slots, nothing brings one back.</summary>
    private void ShowButton(SlotIndex slot, bool show) => ButtonOf(slot).SetActiveObject(show && !IsActionButtonsHide);

    private void BindSkill(SlotIndex slot, int index, bool isLocked, int lockFreeLevel = -1) =>
        SetButton(slot, At(Skills.Skills, index), At(Skills.SkillCoolDownTimeMax, index), isLocked, lockFreeLevel);

    /// <summary>
    /// The lock is passed as true for SKILL5 and SKILL6 without a test, since SetButton ignores it
    /// for a filled slot. An empty SKILL5 thus shows a lock, while an empty SKILL6 is hidden.
    /// </summary>
    private void BindEquipmentSkills()
    {
        BindSkill(SlotIndex.SKILL5, SubWeaponSkill, isLocked: true);
        BindSkill(SlotIndex.SKILL6, SixthSkill, isLocked: true);
        SetButton(SlotIndex.AWAKENTRANSFORM, Skills.SkillAwakenTransform, Skills.AwakenTransformCoolDownTimeMax, !m_CharacterObject!.CanAwakenTransform());
    }

    private void BindWeaponSpecialization() => SetButton(
        SlotIndex.SPECIALIZE3, At(Skills.SkillSpecialize, WeaponSpecialization), At(Skills.SpecializeCoolDownTimeMax, WeaponSpecialization), isLocked: true);

    private void LockUntilLevel(SlotIndex first, SpecializeActiveType type, int index)
    {
        // The table answers 1 for a slot that no level opens.
        var level = CharacterStatusDataTable.instance.GetItem_SpecializeOpenSlotLevel(type, Data.CharacterTableIndex, index);
        // A level not above the player's own becomes -1. At level 12, an answer of 30 is passed
        // on, while an answer of 1 gives -1.
        SetButton(first + index, null, 0, isLocked: true, level > Data.Level ? level : -1);
    }

    private void FollowSkills(CharacterObject player)
    {
        // The local keeps the controller that was subscribed to, so that removal reaches the same
        // one even if m_CharacterObject has changed by then.
        var (skills, events) = (Skills, WhileShown);
        events.Add(() => skills.OnApplySkillCooldown += OnApplySkillCooldown, () => skills.OnApplySkillCooldown -= OnApplySkillCooldown);
        events.Add(() => skills.OnUpdateSkillCooldown += OnUpdateSkillCooldown, () => skills.OnUpdateSkillCooldown -= OnUpdateSkillCooldown);
        events.Bind(player.CharacterData.LevelChanged, OnUpdateLevel);
        events.Add(CharacterManager.instance.OnChanged_CharacterSkillPreset, OnChanagedSkillPreset);
        events.Add(PacketFlow_Item.OnPlayerEquipChanged, packetFlow_PlayerEquipChanged);
        events.Add(PacketFlow_Item.OnPlayerPetChanged, packetFlow_PlayerEquipChanged);
        events.Add(PacketFlow_Item.OnPlayerSoulEquipChanged, packetFlow_PlayerEquipChanged);
        events.Add(PacketFlow_Item.OnItemUpgrade, packetFlow_ItemUpgradeAndCompose);
        events.Add(PacketFlow_Item.OnItemCompose, packetFlow_ItemUpgradeAndCompose);
        events.Add(PacketFlow_Specialize.OnSpecializeActive, packetFlow_SpecializeActive);
        if (GameAppPrePlay.IsPrePlay)
            return;

        events.Add(
            () => ActiveSkillController.OnSiegeSpecializeUpdated += UpdateSiegeSpecialize,
            () => ActiveSkillController.OnSiegeSpecializeUpdated -= UpdateSiegeSpecialize);
        UpdateSiegeSpecialize();
    }

    private void OnUpdateSkillCooldown(bool updateSpecialSkillCoolTime) => InitCoolTime(updateSpecialSkillCoolTime);

    private void OnUpdateLevel(int level, ParameterType param1) => InitCoolTime(true);

    private void OnChanagedSkillPreset(CharacterObjectData charObjectData)
    {
        if (charObjectData.CharacterNumber == Data.CharacterNumber)
            InitCoolTime(true);
    }

    private void packetFlow_PlayerEquipChanged() => PlayerEquipChanged();

    private void packetFlow_ItemUpgradeAndCompose(int mainItemSerial, int refundGold) => PlayerEquipChanged();

    private void packetFlow_SpecializeActive(List<int> changeSlots)
    {
        // The list serves only as a sign of change: if it has entries all slots are rebound,
        // whichever it names, and if it is empty nothing happens.
        if (changeSlots.Count > 0)
            InitSpecializeSkill(-1);
    }
}
