/*
 * Keeps the count, stack and cooldown of two kinds of potion in step with the player's bag.
 * UsePotion only sends a request; the answer arrives as a change of the bag in fieldItem_Changed,
 * which starts the cooldown and stores the new count. Update has to be called steadily to run the
 * cooldowns down. Clear must be called when the controller is done with, since the static events
 * would otherwise keep it alive and reacting.
 */
using Engine;
using SceneType = SceneData.SceneType;

public enum PotionType
{
    HP = 0,
    Immunity = 1,
}

/// <summary>The player's two quick potions. A cooldown starts when the server takes one from the bag, not when it is asked to.</summary>
public sealed class PotionController
{
    public const int HPPotionIndex = 3000400, ImmunityPotionIndex = 3000401;
    private const string DrinkEffect = "FX_HPPotion_01";

    private readonly ControllerCollection m_Parent;
    /// <summary>
    /// By item index. It stays empty in pre-play, where every potion is then missing and
    /// unavailable.
    /// </summary>
    private readonly Dictionary<int, PotionObject> PotionItemDic = [];

    public PotionController(ControllerCollection parent)
    {
        m_Parent = parent;
        if (GameAppPrePlay.IsPrePlay)
            return;

        // The bag may come after the character: the counts then arrive as changes.
        var inventory = UserDataStorage.ItemInventoryInfo.Value.GetPlayerInventory();
        SetPotion(HPPotionIndex, inventory);
        SetPotion(ImmunityPotionIndex, inventory);
        UserDataStorage.OnFieldItemChanged += fieldItem_Changed;
        UserDataStorage.OnItemCountSell += ItemCountSell;
    }

    public void SetPotion(int itemIndex, InventoryOfCharacter? inventory)
    {
        if (CreatePotionObject(itemIndex) is not { } potion)
            return;

        // Puts a fresh object in place, so a cooldown that was running for this item is gone.
        PotionItemDic[itemIndex] = potion;
        // Without a stack both serial and count stay 0, and Use refuses.
        if (inventory?.GetStackableItem(itemIndex) is { } stack)
            (potion.ItemSerial, potion.Count.Value) = (stack.serial, stack.stack_count);
    }

    public void Clear()
    {
        UserDataStorage.OnFieldItemChanged -= fieldItem_Changed;
        UserDataStorage.OnItemCountSell -= ItemCountSell;
    }

    public PotionObject? GetPotionObject(PotionType type) => type switch
    {
        PotionType.HP => PotionItemDic.GetValueOrDefault(HPPotionIndex),
        PotionType.Immunity => PotionItemDic.GetValueOrDefault(ImmunityPotionIndex),
        _ => null,
    };

    public bool IsAvaliablePotion(PotionType type) => GetPotionObject(type) is { IsAvailable: true };

    public void UsePotion(PotionType type) => GetPotionObject(type)?.Use();

    public void Update(float deltaTime)
    {
        foreach (var potion in PotionItemDic.Values)
            potion.Update(deltaTime);
    }

    /// <summary>
    /// A sale changes only the count: no cooldown, effect or sound.
    /// </summary>
    public void ItemCountSell(int serial, int count) => FindPotion(serial)?.Count.Value = count;

    public void fieldItem_Changed(int serial, int count)
    {
        if (FindPotion(serial) is not { } potion)
            return;

        // Fewer than before means that one was drunk: from 5 to 4 shows it and starts the
        // cooldown, from 4 to 7 only stores the count. A count below zero shows the drinking but
        // starts no cooldown.
        if (count < potion.Count.Value)
        {
            ShowDrinking();
            if (count >= 0)
                potion.SetCooldown();
        }
        // Stored last, as the comparison above needs the old count.
        potion.Count.Value = count;
    }

    private PotionObject? CreatePotionObject(int itemIndex) => itemIndex switch
    {
        HPPotionIndex => new PotionObject_HP(m_Parent),
        ImmunityPotionIndex => new PotionObject_Immunity(m_Parent),
        _ => null,
    };

    /// <summary>The potion of this stack, which from now on is the one that it is taken from.</summary>
    private PotionObject? FindPotion(int serial)
    {
        // The stack is looked up in the bag and matched by item index, not by the remembered
        // serial, so one that came later is found as well. Null for an unknown serial or any other
        // item.
        if (UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(serial, 0) is not { } item ||
            !PotionItemDic.TryGetValue((int)item.index, out var potion))
            return null;

        potion.ItemSerial = serial;
        return potion;
    }

    private void ShowDrinking()
    {
        var owner = m_Parent.Owner;
        if (!owner.Exists())
            return;

        EffectManager.instance.CreateEffectAsync(DrinkEffect, owner, owner.Owner, CreateOptions.Link, null, LOAD_PRIORITY.EFFECT);
        if (ClientConfigDataTable.instance.Get("UsePotionSoundKey") is { } sound)
            SoundManager.instance.PlayUISoundByKey(new AudioKey(sound.StringValue));
    }
}

/// <summary>One kind of potion: how many the player has, and when he may drink the next.</summary>
public abstract class PotionObject(ControllerCollection parent, float cooldownTime)
{
    public ControllerCollection Parent { get; } = parent;

    /// <summary>In seconds.</summary>
    public float CooldownTime { get; } = cooldownTime;
    public SourceValue<float> RemainCooldownTime { get; } = new();
    public SourceValue<int> Count { get; } = new();

    /// <summary>That of the stack in the bag; 0 without one.</summary>
    public int ItemSerial { get; set; }

    /// <summary>
    /// This is the rule for both kinds; PotionObject_HP adds to it.
    /// </summary>
    public virtual bool IsAvailable => AreAllowedHere && Count.Value > 0 && RemainCooldownTime.Value <= 0 &&
        !Parent.LivingObjectUtilityController.IsDead() && IndunManager.instance.DungeonState != DungeonProgressState.DungeonCompleteState;

    /// <summary>
    /// In the two sanctum scenes a config value decides, and a missing one counts as 0, which
    /// forbids potions.
    /// </summary>
    private static bool AreAllowedHere => SceneManager.instance.GetSceneType() switch
    {
        SceneType.EternalSanctum => CommonConfigDataTable.instance.FindIntValue("TowerPotionAvailable", 0) != 0,
        SceneType.EternalSanctum_Guild => CommonConfigDataTable.instance.FindIntValue("TowerGuildPotionAvailable", 0) != 0,
        SceneType.Field_War or SceneType.ArenaPvp or SceneType.GuildDungeon => false,
        _ => SceneManager.instance.IsBattleScene(),
    };

    /// <summary>Only asks the server; nothing changes until it answers.</summary>
    public bool Use()
    {
        if (!IsAvailable || ItemSerial == 0)
            return false;

        PacketFlow_Item.CS_FieldUseItem(ItemSerial, 1, 0);
        return true;
    }

    public void SetCooldown() => RemainCooldownTime.Value = CooldownTime;

    public void Update(float deltaTime)
    {
        // Stops at 0 instead of going below: 0.01 left less 0.016 gives 0. A potion without a
        // cooldown is not written to at all.
        if (RemainCooldownTime.Value > 0)
            RemainCooldownTime.Value = Math.Clamp(RemainCooldownTime.Value - deltaTime, 0, CooldownTime);
    }
}

/// <summary>
/// The config value is in milliseconds, so 15000 would give 15 seconds; if it is missing, there is
/// no cooldown.
/// </summary>
public sealed class PotionObject_HP(ControllerCollection parent)
    : PotionObject(parent, CommonConfigDataTable.instance.FindIntValue(CommonConfigData.Keys.UseHpPotionCooldownTime, 0) / 1000f)
{
    /// <summary>
    /// Refused at full health and while healing is locked, so no potion is asked for in vain.
    /// </summary>
    public override bool IsAvailable =>
        base.IsAvailable && Parent.Owner.LivingData is { NoHealLock.IsUnlock: true } data && data.Health.Value < data.MaxHealth.Value;
}

/// <summary>
/// Has a fixed cooldown in seconds and needs no more than the common conditions.
/// </summary>
public sealed class PotionObject_Immunity(ControllerCollection parent) : PotionObject(parent, cooldownTime: 10);
