using Engine;

/// <summary>Notices new items that would make the character stronger, and offers them one at a time.</summary>
public sealed partial class EquipDirectlyManager : SingletonBehaviour<EquipDirectlyManager>
{
    private const string OfferSound = "UI#UI_FIELD#UI_EquipDirectly";

    /// <summary>Oldest first, and at most one of each kind.</summary>
    private readonly List<InvenItemClient> m_candidates = [];

    /// <summary>The serials of what the player does not want.</summary>
    private readonly HashSet<int> m_declined = [];

    /// <summary>Gear for a higher level, what was put on in the preset of a dungeon, and gear for pets while none is along. It is looked at again with that level, at home, and with a pet.</summary>
    private readonly HashSet<InvenItemClient> m_later = [];
    private UI_EquipDirectlyItem? m_equipDirectlyItem;
    private InvenItemClient? m_requested;
    private bool m_isOffering;

    /// <summary>The offers from before the character was chosen, or went to the lobby, are back.</summary>
    private bool m_isRestored;

    public enum RewardType
    {
        Unknown = 0,
        Field = 1,
        Quest = 2,
        Dungeon = 3,
        Mail = 4,
    }

    private static CharacterObjectData? Selected => CharacterManager.instance.GetSelectedCharacterObjectData();

    private static string SaveKey => $"OfferedGear{Selected?.CharacterNumber}";

    public E_ITEM_SUB_TYPE GetCandidateSubType() => m_candidates.FirstOrDefault()?.itemData.SubType ?? E_ITEM_SUB_TYPE.NONE;

    public void OnItemReceived(RewardType type, InvenItemClient[] newItems)
    {
        if (Selected is not { } character)
            return;

        Consider(character, newItems);
        Save();
        PostUpdateItems(type);
    }

    /// <summary>Quests and dungeons ask for the offer themselves, when their rewards have been seen.</summary>
    public void PostUpdateItems(RewardType type)
    {
        if (type is RewardType.Field or RewardType.Mail)
            ShowCandidate();
        else if (type == RewardType.Dungeon)
            HideCandidate();
    }

    public void OnSceneLoaded(SceneData scene)
    {
        var scenes = SceneManager.instance;
        if (scenes.IsCreateCharacterScene(scene) || scenes.IsMainLoginScene(scene) || scenes.IsArenaPvpScene(scene))
            return;

        if (!m_isRestored && !scenes.IsLobbyScene(scene) && Selected is { } character)
            Restore(character);
        ShowCandidate();
    }

    /// <summary>The offers come back on the field.</summary>
    public void OnFieldLeft()
    {
        ClearCandidates();
        m_isRestored = false;
    }

    /// <summary>Offers what is still better: the character may have grown or changed since the item came.</summary>
    public void ShowCandidate()
    {
        if (Selected is { } character && m_candidates.Count + m_later.Count > 0)
        {
            InvenItemClient[] candidates = [.. m_candidates];
            m_candidates.Clear();
            Consider(character, candidates);
        }

        // The battlefield lists its chests and enemies in the same place.
        if (m_candidates.Count == 0 || TutorialManager.instance.IsDoingTutorial || SceneManager.instance.IsBattleFieldScene())
        {
            HideCandidate();
        }
        else if (!UIManager.instance.PageController.IsHairDyePage())
        {
            m_isOffering = true;
            UIManager.instance.GetOrNewAsync<UI_EquipDirectlyItem>(Present);
        }
    }

    public void HideCandidate()
    {
        m_isOffering = false;
        m_equipDirectlyItem.ShowIf(false);
    }

    public void DeclineCandidate(InvenItemClient item)
    {
        m_declined.Add(item.serial);
        m_candidates.Remove(item);
        Save();
        ShowCandidate();
    }

    public void ClearCandidates()
    {
        m_candidates.Clear();
        m_declined.Clear();
        m_later.Clear();
        m_requested = null;
        HideCandidate();
    }

    /// <summary>Drops what is worn by now, or gone.</summary>
    public void ValidateCandidates()
    {
        m_requested = null;
        ShowCandidate();
        Save();
    }

    /// <summary>What the server has refused is not offered again: automatic play would ask for it without end.</summary>
    public void OnEquipRefused() => m_candidates.RemoveAll(item => item == m_requested);

    /// <summary>Asks to put the item on. It stays a candidate until it is worn.</summary>
    public void ConsumeCandidate(InvenItemClient oldItem)
    {
        HideCandidate();
        if (IsCompatibleCharacterEquipSlotAllLocked(oldItem.itemData.SubType, out var lockedBy))
        {
            ContentLimitManager.instance.ShowContentGuide(lockedBy, false);
            return;
        }
        if (Selected is not { } character || !UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_38))
            return;

        m_requested = oldItem;
        if (oldItem.itemData.Type == E_ITEM_TYPE.PET_EQUIP)
            PutOnPet(character, oldItem);
        else if (FindBestSlot(oldItem, new(), out var slot))
            PacketFlow_Item.CS_CharacterEquipSet(character, slot, oldItem, equip: true);
    }

    protected override void WhenCreated() => UserDataStorage.ItemInventoryInfo.AddListenerDelegate(OnItemsChanged, getValue: false);

    protected override void WhenDestroyed() => UserDataStorage.ItemInventoryInfo.RemoveListenerDelegate(OnItemsChanged);

    /// <summary>At home he may wear another preset.</summary>
    private static bool IsWornAway(InvenItemClient item) =>
        SceneManager.instance.CurrentScene is { PresetGroup: > 0 } && Selected?.Equipments.Items.IsEquipped(item) == true;

    private static InvenItemClient? HeldItem(int serial) => UserDataStorage.ItemInventoryInfo.Value.GetInvenItemClient(serial);

    private static void PutOnPet(CharacterObjectData character, InvenItemClient item)
    {
        if (IsLocked(E_CONTENT_TYPE.PET))
            ContentLimitManager.instance.ShowContentGuide(E_CONTENT_TYPE.PET, false);
        else if (character.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is { } pet)
            PacketFlow_Item.SendPetEquip(pet.serial, item);
    }

    private void Restore(CharacterObjectData character)
    {
        m_isRestored = true;
        Consider(character, [.. Preferences.Get(SaveKey, "").Split(',').Select(static serial => HeldItem(serial.ToInt32())).OfType<InvenItemClient>()]);
    }

    /// <summary>Who leaves the game before he has answered is asked again when he is back. What is worn or gone by then drops out.</summary>
    private void Save()
    {
        if (m_isRestored)
            Preferences.Set(SaveKey, string.Join(',', m_candidates.Concat(m_later).Select(static item => item.serial)));
    }

    private void Consider(CharacterObjectData character, InvenItemClient[] newItems)
    {
        InvenItemClient[] items = [.. m_later, .. newItems];
        m_later.Clear();
        var status = new StatusCollection();
        foreach (var received in items)
        {
            // The bag's own object and no copy: before it is put on, the item may grow, or pass its enchantment on.
            if (HeldItem(received.serial) is not { } item || m_declined.Contains(item.serial))
                continue;

            if (item.itemData.limitLv > character.Level || IsWornAway(item)
                || item.itemData.Type == E_ITEM_TYPE.PET_EQUIP && character.Equipments.GetEquippedPet(E_CHARACTER_PET_SLOT.PET_01) is null)
            {
                m_later.Add(item);
            }
            else if (IsBetter(character, item, status) && !IsRivalBetter(character, item, status))
            {
                AddOrReplaceCandidate(item);
            }
        }
    }

    private void OnItemsChanged(InvenItemInformation items, ParameterType parameter)
    {
        if (m_isOffering)
            ShowCandidate();
    }

    private InvenItemClient? RivalOf(InvenItemClient item) => m_candidates.Find(other => other.sort_type == item.sort_type && other.itemData.SubType == item.itemData.SubType);

    private void AddOrReplaceCandidate(InvenItemClient newItem)
    {
        if (RivalOf(newItem) is { } rival)
            m_candidates[m_candidates.IndexOf(rival)] = newItem;
        else if (!IsCompatibleCharacterEquipSlotAllLocked(newItem.itemData.SubType) && !(newItem.itemData.Type.IsBelongsToPetInventory() && IsLocked(E_CONTENT_TYPE.PET)))
            m_candidates.Add(newItem);
    }

    /// <summary>The offer may have been withdrawn while the widget was loading.</summary>
    private void Present(string path, UIBase widget)
    {
        m_equipDirectlyItem = (UI_EquipDirectlyItem)widget;
        if (!m_isOffering || m_candidates is not [var first, ..])
        {
            HideCandidate();
        }
        else if (!m_equipDirectlyItem.IsShowing(first))
        {
            SoundManager.instance.PlayUISoundByKey(OfferSound);
            m_equipDirectlyItem.UpdateView(first);
        }
    }
}
