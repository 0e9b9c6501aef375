/*
 * Swaps single parts of a character's model. A caller first sets the folder in
 * Looks.BasePrefabPath and then calls UpdateCharacterPart, which plans a new record, fills it with
 * objects from CharacterManager and puts it in the old one's place. The caller has to keep the
 * record that comes back, since the next swap compares with it and returns its objects.
 * ReplacePart keeps m_partsList and the levels of detail in step with the parts, and the build of
 * the second body goes through it too.
 */
using Engine;

// One part of the model: its folder, its templates, and its way out of the pool and back.
// A part finds the skeleton above it by itself, so putting it on is only a matter of its parent.
public sealed partial class CharacterObject
{
    /// <summary>
    /// Holds the mesh objects of both bodies, each once per part. Wing skeletons are not in it;
    /// only their part's record knows them.
    /// </summary>
    private readonly List<SceneObject> m_partsList = [];

    private LodLevel[] LodLevels => m_LODGroup.Exists() ? m_LODGroup.Levels : [];

    /// <summary>Without the class's folder.</summary>
    public static string GetCostumePrefabPath(ItemDataBlock.Handle costume) => costume switch
    {
        { SubType: E_ITEM_SUB_TYPE.COSTUME_WING } => CharacterPaths.WingCostumes,
        { SubType: E_ITEM_SUB_TYPE.COSTUME_WEAPON } or { refWikiGroupItemIndex: 0 } => CharacterPaths.SingleCostumes,
        _ => CharacterPaths.SetCostumes,
    };

    /// <summary>Only the templates' names count, not their folders.</summary>
    public static bool IsSame(CharacterPartsInfo oldPart, CharacterPartsInfo newPart) =>
        oldPart.PartsLodPrefabPath.Select(Path.GetFileName).SequenceEqual(newPart.PartsLodPrefabPath.Select(Path.GetFileName));

    public void SetBasePrefabPath(E_CHARACTER_EQUIP_SLOT slot) => SetBasePrefabPath(Worn.GetEquippedItem(slot), Worn.GetShownCostume(slot.ToEquipCostumeSlotType()));

    public void SetBaseFacePrefabPath() => SetBasePrefabPath(null, Worn.GetShownCostume(E_CHARACTER_COSTUME_SLOT.FACE));

    public void SetClassPrefabPath() => SetBasePrefabPath(null, null);

    /// <summary>The level of detail whose template each of the three levels uses.</summary>
    public int[] GetLodLevelPreset(bool useHighQualityModel) => useHighQualityModel || CharacterType is CharacterTypes.Player or CharacterTypes.FieldPreview
        ? SystemDefine.LOD_LEVEL_PRESET_NONE
        : SystemDefine.LOD_LEVEL_PRESET_LOW;

    /// <summary>Puts on the part of that name from the folder last set; an empty name takes the old one off.</summary>
    /// <returns>The part that is on now.</returns>
    public CharacterPartsInfo UpdateCharacterPart(string? name, CharacterPartsInfo old, out bool isPartsLODChanged, bool useHighQualityModel, bool isWing)
    {
        isPartsLODChanged = false;
        // An empty name plans a record without levels. It differs from an old part that has some,
        // so the old one goes back and nothing is loaded; if the old one is empty too, nothing
        // happens.
        if (name is null || PlanPart(name, old, useHighQualityModel, isWing, out var parent) is not { } part)
            return old;

        LoadPartObjects(part, parent);
        ReplacePart(old, part);
        isPartsLODChanged = true;
        return part;
    }

    public void UpdateCharacterFace(bool isPreview)
    {
        // Has to come before UpdateCharacterPart, which reads the folder from Looks and would
        // otherwise search in that of the part handled last.
        SetBaseFacePrefabPath();
        // The shown costume wins, then the face chosen in the character's form, then the name that
        // Looks already holds.
        var name = Worn.GetShownCostume(E_CHARACTER_COSTUME_SLOT.FACE)?.itemData.PrefabName
            ?? CharacterPartsPrefabNameInfo.FindFormName(CharacterData, E_CHARACTER_FORM.FACE)
            ?? Looks.PartNameInfo.m_FormFace;
        Looks.FacePartsInfo = UpdateCharacterPart(name, Looks.FacePartsInfo, out _, isPreview, isWing: false);
        Looks.OnFaceChanged();
    }

    public void UpdateCostumePartColor(E_CHARACTER_COSTUME_SLOT slot)
    {
        if (Worn.GetEquippedCostume(slot) is { } costume && CostumeColorDataTable.instance.GetCostumeColorData(costume.itemData.Index) is { } color)
            Looks.SetPartColor(color.colorIndex, slot);
    }

    public InvenItemClient? GetEquippedItem(E_CHARACTER_COSTUME_SLOT costumeSlot, E_CHARACTER_EQUIP_SLOT equipSlot) =>
        Worn.GetShownCostume(costumeSlot) ?? Worn.GetEquippedItem(equipSlot);

    /// <summary>
    /// Has to run again whenever visuals come or go, as the updaters work on the visuals gathered
    /// here. An updater whose bone is not found is not given a new one.
    /// </summary>
    public override void MaterialChanged()
    {
        if (HitEffectAdapter.Exists())
            HitEffectAdapter.ConnectMaterial();
        foreach (var updater in Owner.GetAllBelow<DampingMatrixUpdater>())
        {
            updater.Initialize(updater.Owner.GetAllBelow<Visual>());
            if (updater.Owner.Get<StringHolder>() is var holder && holder.Exists() && GetEffectHelper(holder.AttachTarget, null, null, false) is var bone && bone.Exists())
                updater.SetBone(bone);
        }
    }

    /// <summary>
    /// For the paths a, b, b, level 2 finds its path first at level 1, takes that object and
    /// returns true. Level 1 finds itself, copies its own empty entry and returns false, so the
    /// caller has to load it. This needs the levels to be filled in ascending order.
    /// </summary>
    private static bool ShareEarlierLevel(CharacterPartsInfo part, int level)
    {
        var first = System.Array.IndexOf(part.PartsLodPrefabPath, part.PartsLodPrefabPath[level]);
        part.PartsLodObjects[level] = part.PartsLodObjects[first];
        return first < level;
    }

    private static void LoadPartObjects(CharacterPartsInfo part, SceneObject? parent)
    {
        for (var level = 0; level < part.PartsLodObjects.Length; level++)
        {
            if (!ShareEarlierLevel(part, level))
                part.PartsLodObjects[level] = CharacterManager.instance.GetParts(part.PartsLodPrefabPath[level], parent);
        }
    }

    private static void ReturnParts(CharacterPartsInfo part)
    {
        // Without a manager there is no pool to return to, and the objects stay where they are.
        if (CharacterManager.instance is var characters && !characters.Exists())
            return;

        // Objects names a shared object once, so it is not returned twice. IndexOf gives the first
        // level that holds it, and levels share an object only if their paths are equal, so the
        // path is the one it was loaded from.
        foreach (var item in part.Objects)
            characters.ReturnParts(part.PartsLodPrefabPath[System.Array.IndexOf(part.PartsLodObjects, item)], item);
        characters.ReturnParts(part.PartsBasePrefabName, part.PartsBaseObject);
    }

    /// <summary>
    /// Worn wings without a costume have a folder that does not depend on the class. Otherwise a
    /// costume's folder gets the class's file name as a subfolder, and no costume means the class's
    /// own folder. Without a class record the folder last set stays.
    /// </summary>
    private void SetBasePrefabPath(InvenItemClient? equipItem, InvenItemClient? shownCostume)
    {
        if (shownCostume is null && equipItem?.itemData.SubType == E_ITEM_SUB_TYPE.EQUIP_WING)
            Looks.BasePrefabPath = CharacterPaths.Wings;
        else if (CharacterData.Record is { } record)
            Looks.BasePrefabPath = shownCostume is null ? CharacterPaths.OfClass(record) : $"{GetCostumePrefabPath(shownCostume.itemData)}{record.PrefabFileName}/";
    }

    /// <summary>The record of a part whose objects are still to be loaded; null when the old part is the same.</summary>
    private CharacterPartsInfo? PlanPart(string name, CharacterPartsInfo old, bool highQuality, bool isWing, out SceneObject parent)
    {
        parent = Frame.SkinnedMeshGameObject;
        // Replaces the folder set before, because wing costumes are looked up here without a
        // subfolder for the class.
        if (isWing && Worn.GetShownCostume(E_CHARACTER_COSTUME_SLOT.WING) is not null)
            Looks.BasePrefabPath = CharacterPaths.WingCostumes;

        var part = CreateNewCharacterPartsInfo(Looks.BasePrefabPath, name, old, highQuality);
        // Decided before anything is loaded or taken off, so an unchanged part keeps its objects,
        // its skeleton and its effects.
        if (IsSame(old, part))
            return null;

        if (isWing)
        {
            // They hang on the old wings, which go back to the pool.
            UnloadEquipEffects(E_CHARACTER_EQUIP_SLOT.WING);
            CreateWingBase(part, ref parent);
        }
        return part;
    }

    /// <summary>
    /// The preset picks a path for each level: a preset of 0, 0, 2 would give paths[0], paths[0],
    /// paths[2], and the first two levels would then share one object. The listener is handed on
    /// from the old record and is called as the array is assigned, while its entries are still
    /// null.
    /// </summary>
    private CharacterPartsInfo CreateNewCharacterPartsInfo(string folder, string name, CharacterPartsInfo old, bool highQuality)
    {
        var paths = CharacterManager.GetLODPrefabName(folder + name, isLow: !highQuality);
        var preset = name == "" ? [] : GetLodLevelPreset(highQuality);
        return new(old.OnObjectChanged)
        {
            PartsNames = name,
            PartsLodPrefabPath = System.Array.ConvertAll(preset, level => paths[level]),
            PartsLodObjects = new SceneObject?[preset.Length],
        };
    }

    /// <summary>Wings have a skeleton of their own, which hangs on the character's back and becomes the parts' parent.</summary>
    private void CreateWingBase(CharacterPartsInfo part, ref SceneObject parent)
    {
        // Without a place on the back, a wing item or a loaded skeleton, the parent stays as it
        // was and the meshes hang with the other parts.
        var back = GetEffectHelper(EffectAttachTypes.Wing, null, null, false);
        if (!back.Exists() || GetEquippedItem(E_CHARACTER_COSTUME_SLOT.WING, E_CHARACTER_EQUIP_SLOT.WING) is not { } wing)
            return;

        var path = Looks.BasePrefabPath + wing.itemData.PrefabName + CharacterPaths.BaseSuffix;
        if (CharacterManager.instance.GetParts(path, back) is var wingBase && !wingBase.Exists())
            return;

        (part.PartsBasePrefabName, part.PartsBaseObject) = (path, wingBase);
        m_wingEffectHelperGroup = wingBase.Get<EffectHelperGroup>();
        m_effectHelperGroup!.Append(m_wingEffectHelperGroup, clear: true);
        PlaceAtOrigin(wingBase, back);
        if (wingBase.Get<ScaleList>() is var scales && scales.Exists())
            wingBase.LocalScale = scales.GetWingScale(CharacterData.PrefabFileName);
        // The meshes go below the root that the skeleton names for them, or below the skeleton
        // itself if it names none.
        parent = wingBase.Get<StringHolder>() is var holder && holder.Exists() && holder.ChildMeshRoot.Exists() ? holder.ChildMeshRoot : wingBase;
    }

    private void ReplacePart(CharacterPartsInfo oldPart, CharacterPartsInfo newPart)
    {
        // The list is made at once, while the old objects are still in place; a lazy query would
        // search them only after they had gone back to the pool. Inactive visuals count too, as a
        // hidden level would otherwise stay in the lists.
        var leaving = oldPart.Objects.SelectMany(item => item.GetAllBelow<Visual>(inactiveToo: true)).ToList();
        m_partsList.RemoveAll(oldPart.PartsLodObjects.Contains);
        ReturnParts(oldPart);
        m_partsList.AddRange(newPart.Objects);

        foreach (var (index, level) in LodLevels.Index())
        {
            level.Visuals.RemoveAll(visual => !visual.Exists() || leaving.Contains(visual));
            // A part may have fewer levels than the group, and those left over get nothing. An
            // object shared by two levels puts its visuals into both.
            if (newPart.PartsLodObjects.ElementAtOrDefault(index) is var item && item.Exists())
                level.Visuals.AddRange(item.GetAllBelow<Visual>(inactiveToo: true));
        }
        MaterialChanged();
    }
}
