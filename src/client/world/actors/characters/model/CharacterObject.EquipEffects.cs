/*
 * Starts, keeps and ends three kinds of effect on a character: a list for each worn slot, one for
 * the weapon's glow and a persistent one. An update compares the wanted effect with the one
 * remembered. The same one is only switched on again, while a different one is taken back before
 * the new one is requested. The effect manager gets the list to fill, and the requests in it are
 * what the unload methods hand back later.
 */
using Engine;

// Effects that belong to what is worn, to an enchanted weapon and to the class.
public sealed partial class CharacterObject
{
    private const int NoGlow = -1;

    /// <summary>
    /// Holds a slot only while it has requests, so a slot whose effect came to nothing is tried
    /// again at the next update.
    /// </summary>
    private readonly Dictionary<E_CHARACTER_EQUIP_SLOT, EquipEffectInfo> m_EquipEffectInfoDictionary = [];
    private readonly List<EffectObjectRequest> m_StrongEffects = [];
    private readonly List<EffectObjectRequest> m_PersistentEffects = [];
    private int m_StrongEffectIndex = NoGlow;

    /// <summary>The lowest grade of weapon that glows.</summary>
    private static int enchant_weapon_effect_grade => ClientConfigDataTable.instance.FindIntValue(ClientConfigData.Keys.EnchantWeaponEffectGrade, 0);

    /// <summary>Another player without a body, who may revive or awaken there nevertheless.</summary>
    private bool IsOutOfSight => CharacterManager.IsUseAsyncLoadCharacter(CharacterType) && !m_enabledParts && !m_loadStart;

    /// <summary>Not on the dead, whose effects are taken back after a while. A revival asks again.</summary>
    public void UpdateEquipEffect()
    {
        if (IsAvatar || IsOutOfSight || IsDie())
            return;

        for (var slot = 0; slot < EquipSlots; slot++)
            UpdateEquipEffect((E_CHARACTER_EQUIP_SLOT)slot);
    }

    public void UpdateEquipEffect(E_CHARACTER_EQUIP_SLOT slot)
    {
        if (Controllers is null)
        {
            UnloadEquipEffects(slot);
            return;
        }

        var item = slot is E_CHARACTER_EQUIP_SLOT.WEAPON or E_CHARACTER_EQUIP_SLOT.HEAD ? GetEquippedItem(slot.ToEquipCostumeSlotType(), slot) : Worn.GetEquippedItem(slot);
        // The glow has a key and a list of its own, so it is updated before the state effect can
        // return early.
        if (slot == E_CHARACTER_EQUIP_SLOT.WEAPON)
            UpdateStrongEffect(item);

        var expression = item is null ? null : EffectExpressionDataTable.instance.Get(item.itemData.stateEffect);
        // With no effect wanted the right side is null, which equals no index, so a stored effect
        // fails the test and is unloaded below.
        if (m_EquipEffectInfoDictionary.TryGetValue(slot, out var shown) && shown.EffectExpressionIndex == expression?.Index)
        {
            ShowAgain(shown.Effects);
            return;
        }

        UnloadEquipEffects(slot);
        if (expression is null)
            return;

        List<EffectObjectRequest> effects = [];
        CreateOwnEffect(expression, effects, LOAD_PRIORITY.CHARACTER);
        if (effects.Count > 0)
            m_EquipEffectInfoDictionary[slot] = new(expression.Index, effects);
    }

    public void UnloadEquipEffects()
    {
        for (var slot = 0; slot < EquipSlots; slot++)
            UnloadEquipEffects((E_CHARACTER_EQUIP_SLOT)slot);
        UnloadStrongEffect();
    }

    public void UnloadEquipEffects(E_CHARACTER_EQUIP_SLOT slot)
    {
        // The entry is removed before the manager is looked at, so the slot is forgotten even when
        // there is no manager to take the requests.
        if (!m_EquipEffectInfoDictionary.Remove(slot, out var shown) || EffectManager.instance is var effects && !effects.Exists())
            return;

        foreach (var request in shown.Effects)
            effects.RemoveUsing(request, this);
    }

    /// <summary>The glow of an enchanted weapon. A transformation hides the weapon, and brings the glow up to date when it ends.</summary>
    public void UpdateStrongEffect(InvenItemClient? equipItem)
    {
        if (AwakenTransformState == E_AWAKEN_TRANSFORMATION_STATE.ON_TRANSFORMED)
            return;

        var key = GetGlow(equipItem);
        // A request still loading does not count, or each update would begin the load again. One
        // that has finished but has no living object does, and the glow is made anew although its
        // key is the same.
        var wasDestroyed = m_StrongEffects.Exists(static request => request.LoadComplete && !request.Obj.Exists());
        if (key == m_StrongEffectIndex && !wasDestroyed)
        {
            ShowAgain(m_StrongEffects);
            return;
        }

        UnloadStrongEffect();
        CreateOwnEffect(EffectExpressionDataTable.instance.Get(key), m_StrongEffects, LOAD_PRIORITY.CHARACTER);
        // Set last, since UnloadStrongEffect puts it back to NoGlow.
        m_StrongEffectIndex = key;
    }

    public void UnloadStrongEffect()
    {
        StopOwnEffects(m_StrongEffects);
        m_StrongEffectIndex = NoGlow;
    }

    /// <summary>Not on a second body, which keeps none.</summary>
    public void CreatePersistentEffect()
    {
        if (CharacterData.Record is not { } record || IsOutOfSight || IsTransforming)
            return;

        StopOwnEffects(m_PersistentEffects);
        CreateOwnEffect(EffectExpressionDataTable.instance.Get(record.PersistentEffectIndex), m_PersistentEffects, LOAD_PRIORITY.IMMEDIATELY, persistent: true);
    }

    /// <summary>Begins his effects again, as the options did not show those that were due. Not on a second body, which keeps none.</summary>
    public void RenewOwnEffects()
    {
        if (IsTransforming || !Owner.Active)
            return;

        CreatePersistentEffect();
        // Without this the update would find the same index and only switch the old objects on.
        UnloadEquipEffects();
        UpdateEquipEffect();
    }

    /// <summary>
    /// If the lowest grade is 4, a grade 3 weapon at enchant level 7 gives -1, and so does a grade
    /// 5 weapon at level 0. A level without a row in the table gives -1 too.
    /// </summary>
    private static int GetGlow(InvenItemClient? weapon) =>
        weapon is { enchant_level: not 0 } && weapon.grade >= enchant_weapon_effect_grade
        && MagicEnchantDataTable.instance.GetData(E_ITEM_SUB_TYPE.EQUIP_WEAPON, weapon.enchant_level) is { } enchant
            ? enchant.enchant_effect_level(weapon.itemData.refUsingCharacterClassIndex)
            : NoGlow;

    private static void ShowAgain(List<EffectObjectRequest> requests)
    {
        foreach (var request in requests)
        {
            if (request.Obj.Exists())
                request.Obj.Owner.Active = true;
        }
    }

    private void CreateOwnEffect(EffectExpressionData? expression, List<EffectObjectRequest> requests, LOAD_PRIORITY priority, bool persistent = false)
    {
        if (expression is not null && EffectManager.instance is var effects && effects.Exists())
            effects.CreateEffect(expression, this, this, null, priority, ensureCreation: true, requests, persistent);
    }

    /// <summary>
    /// The list is emptied even without a manager, so the same list can be filled again afterwards.
    /// </summary>
    private void StopOwnEffects(List<EffectObjectRequest> requests)
    {
        if (requests.Count > 0 && EffectManager.instance is var effects && effects.Exists())
            effects.StopEmittingAndRemove(requests, this);
        requests.Clear();
    }

    private readonly record struct EquipEffectInfo(int EffectExpressionIndex, List<EffectObjectRequest> Effects);
}
