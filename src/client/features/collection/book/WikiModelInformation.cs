/*
 * Holds the models that the collection book previews: the figure, a second figure for skills and a
 * monster. Each kind has one place, and creating a new model destroys the former one of that kind.
 * To try something on, the code copies the figure's present outfit into a WikiModelEquipInfo, lets
 * the caller's change edit the copy, hands it to the model and then tells the listeners. Equipment
 * takes this path through Wear and costumes through WearCostumes, and both do nothing while no
 * figure exists.
 */
using Engine;

/// <summary>The figure of the collection book, and what it tries on.</summary>
public sealed class WikiModelInformation
{
    /// <summary>Null while the book is closed or covered.</summary>
    public WikiModelCharacter? Model { get; private set; }

    /// <summary>The figure that shows skills, and the monster on which it does.</summary>
    public WikiModelCharacter? SkillModel { get; private set; }
    public WikiModelMonster? MonsterModel { get; private set; }

    /// <summary>
    /// Raised after the model has been given the outfit, so a listener may ask at once what is
    /// worn. It is raised even if the change left the outfit as it was.
    /// </summary>
    public XAction OnEquipedItemAction { get; } = new();
    public XAction OnEquipedCostumeAction { get; } = new();

    /// <summary>The data of the figure itself, which only the book changes.</summary>
    public CharacterObjectData? Figure => Model is { Exists: true } model ? model.Data : null;

    /// <summary>Shows a class on the lobby's stage: the player's own character as it is, any other in its default outfit.</summary>
    public void SelectModel(JobTypes jobType)
    {
        var selected = CharacterManager.instance.GetSelectedCharacterObjectData();
        // True only with a selected character, which is what allows the null-forgiving marks
        // below.
        var isOwn = selected is not null && UtilCode.GetJobTypeByCharacterIndex(selected.CharacterTableIndex) == jobType;
        // Without a record the method leaves early, and the figure shown before stays.
        if ((isOwn ? selected!.Record : CharacterDataTable.instance.GetItemFromPool(UtilCode.GetCharacterIndexByJobType(jobType))) is not { } record)
            return;

        // The own character brings its costumes and forms along; the outfit made from a record has
        // only the default items.
        CreateWikiModel(record, isOwn ? new(selected!) : new(record));
        Model?.SetLobbyPreviewCamera();
    }

    /// <summary>
    /// Returns null when no model could be made. The former figure is gone even then.
    /// </summary>
    public WikiModelCharacter? CreateWikiModel(CharacterDataRecord record, WikiModelEquipInfo equipInfo)
    {
        var model = WikiModelCharacter.Create(record, equipInfo, isSkillPreview: false);
        // This must come before the assignment, since it destroys whatever Model holds and sets it
        // to null.
        DestroyWikiModel();
        return Model = model;
    }

    /// <summary>
    /// May be called with no model, and more than once.
    /// </summary>
    public void DestroyWikiModel()
    {
        Model?.DestroyModel();
        Model = null;
    }

    /// <summary>
    /// Replaces the skill figure in the same order as CreateWikiModel and leaves the main figure
    /// alone.
    /// </summary>
    public WikiModelCharacter? CreateWikiSkillModel(CharacterDataRecord record, WikiModelEquipInfo equipInfo)
    {
        var model = WikiModelCharacter.Create(record, equipInfo, isSkillPreview: true);
        DestroyWikiSkillModel();
        return SkillModel = model;
    }

    public void DestroyWikiSkillModel()
    {
        SkillModel?.DestroyModel();
        SkillModel = null;
    }

    public WikiModelMonster? CreateMonsterModel()
    {
        var model = WikiModelMonster.Create();
        // The former monster is destroyed while the property still refers to it; the new one takes
        // its place only afterwards.
        DestroyMonsterModel();
        return MonsterModel = model;
    }

    public void DestroyMonsterModel()
    {
        MonsterModel?.DestroyModel();
        MonsterModel = null;
    }

    /// <summary>Empty where it wears nothing.</summary>
    public ItemDataBlock.Handle GetModelEquipedItem(E_CHARACTER_EQUIP_SLOT slot) => Figure?.Equipments.GetEquippedItem(slot)?.itemData ?? default;

    /// <summary>
    /// Figure is non-null only if Model is, so the mark on Model holds. Without a figure the answer
    /// is false.
    /// </summary>
    public bool IsEquipedItem(int itemIndex) => Figure is not null && Model!.IsEquipedItem(itemIndex);

    public bool IsEquipedCostume(int itemIndex) => Figure is not null && Model!.IsEquipedCostume(itemIndex);

    public bool IsEquipedItemSet(int setIndex) => Figure is not null && Model!.IsEquipedItemSet(setIndex);

    public void EquipWikiItem(int itemIndex)
    {
        CrashReporter.instance.Log($"EquipWikiItem Index : {itemIndex}");
        var item = ItemDataTable.instance.GetItemFromPool(itemIndex);
        // The check also fails for an empty handle or a missing figure, and then no listener is
        // called.
        if (CheckEquipItem(item, Figure))
            Wear(outfit => outfit.SetEquipItem(item));
    }

    /// <summary>Puts on what this class may wear of the set.</summary>
    public void EquipWikiItem_DefenceSet(int setIndex)
    {
        var pieces = ItemSetDataTable.instance.GetSetItems(setIndex);
        // An empty set must leave here, or the figure would be stripped of its armour below.
        if (pieces.Count == 0)
            return;

        Wear(outfit =>
        {
            // Clearing comes first, so that nothing of the former armour is mixed with the set. A
            // slot whose piece is missing or not for this class stays bare: of five pieces with
            // one refused, four are worn.
            outfit.ClearDefenceSet();
            foreach (var piece in pieces.Where(piece => CheckEquipItem(piece, Figure)))
                outfit.SetEquipItem(piece);
        });
    }

    public void EquipWikiCostume(int itemIndex)
    {
        CrashReporter.instance.Log($"EquipWikiCostume Index : {itemIndex}");
        var item = ItemDataTable.instance.GetItemFromPool(itemIndex);
        // Only the costume slot of this item changes, because the outfit starts as a copy of what
        // is worn.
        if (CheckCostumeItem(item, Figure))
            WearCostumes(outfit => outfit.SetEquipCostume(item));
    }

    /// <summary>
    /// Needs no check of the class, as the item only tells which slot to empty. An item without a
    /// costume slot changes nothing, yet the listeners still hear of it.
    /// </summary>
    public void UnEquipWikiCostume(int itemIndex) => WearCostumes(outfit => outfit.UnEquipCostume(ItemDataTable.instance.GetItemFromPool(itemIndex)));

    /// <summary>Changes the costumes that the figure wears, all at once.</summary>
    public void WearCostumes(Action<WikiModelEquipInfo> change)
    {
        if (Figure is not { } figure)
            return;

        // The copy is taken anew for each change, so slots that the change does not touch keep
        // what the figure wears now.
        var outfit = new WikiModelEquipInfo(figure);
        change(outfit);
        Model!.ChangeCostume(outfit);
        OnEquipedCostumeAction.DoEach();
    }

    /// <summary>
    /// Has to agree with SetCostume, which ignores an item whose slot is MAX.
    /// </summary>
    public bool CheckCostumeItem(ItemDataBlock.Handle itemData, CharacterObjectData? character) =>
        IsForClass(itemData, character) && ItemDataTable.SubTypeToCostumeSlotIndex(itemData.SubType) != E_CHARACTER_COSTUME_SLOT.MAX;

    /// <summary>
    /// Exactly one slot, the same rule by which SetEquipItem places an item; one that passes here
    /// is therefore put on.
    /// </summary>
    public bool CheckEquipItem(ItemDataBlock.Handle itemData, CharacterObjectData? character) =>
        IsForClass(itemData, character) && ItemDataTable.SubTypeToCharacterEquipSlots(itemData.SubType) is [_];

    /// <summary>
    /// A class index of 0 means that any class may use the item; another value is looked up as a
    /// line-up that must contain the character's ID.
    /// </summary>
    private static bool IsForClass(ItemDataBlock.Handle itemData, CharacterObjectData? character) => itemData.IsNotNull && character is not null
        && (itemData.refUsingCharacterClassIndex == 0 || UtilCode.IsContainCharIndexInLineUp(character.ID, itemData.refUsingCharacterClassIndex));

    /// <summary>
    /// The counterpart of WearCostumes for equipment: it calls ChangeEquip and the other action, so
    /// listeners can tell the two apart.
    /// </summary>
    private void Wear(Action<WikiModelEquipInfo> change)
    {
        if (Figure is not { } figure)
            return;

        var outfit = new WikiModelEquipInfo(figure);
        change(outfit);
        Model!.ChangeEquip(outfit);
        OnEquipedItemAction.DoEach();
    }
}
