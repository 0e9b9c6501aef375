/*
 * Keeps the part names, the loaded parts and the colour indices of a character, and paints the
 * colours on the parts' materials. A setter stores an index and calls its Update method, which
 * looks up the row, picks the parts concerned and passes them to Paint. As the indices are kept
 * apart from the parts, an Update method can be run again at any time. Hair and face do so through
 * the callbacks from the constructor; equipment parts are made without one, so whoever swaps them
 * has to ask for the repaint.
 */
using Engine;

/// <summary>The parts of a character's model and its colours. The colours outlast the parts, and are painted on new ones again.</summary>
public sealed class LivingObjectAppearanceData_Character
{
    private const int NoColor = -1;

    // A material says by its name which colours it takes.
    private const string HairMaterial = "Brask/Character/Hair";
    private const string SkinMaterial = "Brask/Character/Skin";
    private const string CostumeMaterial = "Brask/Character/CharacterPBS2_Costume";

    public CharacterPartsGameObjectInformation? PartGameObjectInfo;
    public CharacterPartsPrefabNameInfo PartNameInfo = new();
    public int HairColorIndex = NoColor;
    public int SkinColorIndex = NoColor;
    public int EyeColorIndex = NoColor;

    /// <summary>By costume slot.</summary>
    public int[] PartColorIndex = [.. Enumerable.Repeat(NoColor, (int)E_CHARACTER_COSTUME_SLOT.MAX)];

    /// <summary>
    /// The callbacks are instance methods, which a property initialiser can't refer to, so these
    /// two are made here and not beside the arrays.
    /// </summary>
    public LivingObjectAppearanceData_Character() => (HairPartsInfo, FacePartsInfo) = (new(OnHairChanged), new(OnFaceChanged));

    /// <summary>The folder of the part that is being loaded.</summary>
    public string BasePrefabPath { get; set; } = "";
    public string AwakenTransformBasePrefabPath { get; set; } = "";
    public Equipments? Equipments { get; set; }
    public CharacterPartsInfo[] EquipPartsInfo { get; set; } = EmptyParts((int)E_CHARACTER_EQUIP_SLOT.MAX);
    public CharacterPartsInfo[] SoulEquipPartsInfo { get; set; } = EmptyParts((int)E_CHARACTER_SOUL_ITEM_SLOT.MAX);
    public CharacterPartsInfo HairPartsInfo { get; set; }
    public CharacterPartsInfo FacePartsInfo { get; set; }

    /// <summary>Equipment, hair and face.</summary>
    public IEnumerable<CharacterPartsInfo> AllParts => [.. EquipPartsInfo, HairPartsInfo, FacePartsInfo];

    /// <summary>
    /// Select makes a separate object for each slot; Repeat would put one shared object in all of
    /// them.
    /// </summary>
    public static CharacterPartsInfo[] EmptyParts(int count) => [.. Enumerable.Range(0, count).Select(_ => new CharacterPartsInfo())];

    /// <summary>
    /// Only skin materials are touched, and the shader property decides what is coloured: _Color1
    /// for the skin, _Color2 for the eyes.
    /// </summary>
    public static void UpdatePartsColor(SceneObject?[] objects, Color color, string shaderNameID) =>
        Paint(objects, SkinMaterial, material => material.Set(shaderNameID, color));

    public void SetHairColor(int Index)
    {
        HairColorIndex = Index;
        UpdateHairColor();
    }

    /// <summary>
    /// With index 3 already stored, a call with 3 does nothing unless forceUpdate is set, which is
    /// needed after parts were replaced.
    /// </summary>
    public void SetSkinColor(int index, bool forceUpdate)
    {
        if (index == SkinColorIndex && !forceUpdate)
            return;

        SkinColorIndex = index;
        UpdateSkinColor();
    }

    public void SetEyeColor(int index, bool forceUpdate)
    {
        if (index == EyeColorIndex && !forceUpdate)
            return;

        EyeColorIndex = index;
        UpdateEyeColor();
    }

    public void SetPartColor(int Index, E_CHARACTER_COSTUME_SLOT slot)
    {
        PartColorIndex[(int)slot] = Index;
        UpdatePartColor(slot);
    }

    public void OnHairChanged() => UpdateHairColor();

    /// <summary>
    /// The face is painted with all three colours, so a new one needs all three again.
    /// </summary>
    public void OnFaceChanged()
    {
        UpdateHairColor();
        UpdateSkinColor();
        UpdateEyeColor();
    }

    /// <summary>Brows and beard have the hair's colour too. A head costume may bring hair of its own, and impose its colour.</summary>
    public void UpdateHairColor()
    {
        // An imposed colour of 0 means none. With hair colour 5, a costume that imposes 12 gives
        // row 12, and one that imposes 0 gives row 5. While the hair colour is unset nothing is
        // painted, not even an imposed colour.
        var imposed = Equipments?.GetShownCostume(E_CHARACTER_COSTUME_SLOT.HEAD)?.itemData.CoverAvatarColorFix ?? 0;
        if (HairColorIndex == NoColor || FindColor(imposed != 0 ? imposed : HairColorIndex) is not { } row)
            return;

        Paint([.. HairPartsInfo.PartsLodObjects, .. FacePartsInfo.PartsLodObjects, .. EquipPartsInfo[(int)E_CHARACTER_EQUIP_SLOT.HEAD].PartsLodObjects], HairMaterial, material =>
        {
            material.Set("_Color", Rgb(row.colorR, row.colorG, row.colorB));
            material.Set("_DiffuseScatteringCol", Rgb(row.dsColorR, row.dsColorG, row.dsColorB));
            // The bias goes in as it stands, while the colour channels are scaled from bytes.
            material.Set("_DiffuseScatteringBias", row.Bias);
        });
    }

    public void UpdateSkinColor()
    {
        // No row means either that no colour was chosen or that the table lacks it; the materials
        // then stay as they are.
        if (FindColor(SkinColorIndex) is not { } row)
            return;

        var color = Rgb(row.colorR, row.colorG, row.colorB);
        UpdatePartsColor(FacePartsInfo.PartsLodObjects, color, "_Color1");
        // This walks the enum's numeric order, so a slot added between TOP and SHOES would be
        // painted as skin too.
        for (var slot = E_CHARACTER_EQUIP_SLOT.TOP; slot <= E_CHARACTER_EQUIP_SLOT.SHOES; slot++)
            UpdatePartsColor(EquipPartsInfo[(int)slot].PartsLodObjects, color, "_Color1");
    }

    public void UpdateEyeColor()
    {
        if (FindColor(EyeColorIndex) is { } row)
            UpdatePartsColor(FacePartsInfo.PartsLodObjects, Rgb(row.colorR, row.colorG, row.colorB), "_Color2");
    }

    public void UpdatePartColor(E_CHARACTER_COSTUME_SLOT slot)
    {
        var index = PartColorIndex[(int)slot];
        if (index == NoColor || CharacterCostumeColorDataTable.instance.GetCharacterCostumeColorData(index) is not { } row)
            return;

        // Face and wing need their own cases; the other costume slots are cast straight to an
        // equipment index, so both enums must keep the same numbers for them.
        var part = slot switch
        {
            E_CHARACTER_COSTUME_SLOT.FACE => FacePartsInfo,
            E_CHARACTER_COSTUME_SLOT.WING => EquipPartsInfo[(int)E_CHARACTER_EQUIP_SLOT.WING],
            _ => EquipPartsInfo[(int)slot],
        };
        Paint(part.PartsLodObjects, CostumeMaterial, material =>
        {
            material.Set("_MaskColorA", Rgb(row.colorR, row.colorG, row.colorB));
            material.Set("_MaskColorB", Rgb(row.dsColorR, row.dsColorG, row.dsColorB));
            material.Set("_MaskColorC", Rgb(row.cColorR, row.cColorG, row.cColorB));
            material.Set("_MaskColorD", Rgb(row.dColorR, row.dColorG, row.dColorB));
        });
    }

    private static CharacterCustomizeColorData? FindColor(int index) => index == NoColor ? null : CharacterCustomizeColorDataTable.instance.GetData(index);

    /// <summary>
    /// Channels run from 0 to 255 in the tables and from 0 to 1 in the engine: 51 becomes 0.2.
    /// </summary>
    private static Color Rgb(int red, int green, int blue) => new(red / 255f, green / 255f, blue / 255f);

    /// <summary>Paints a copy of each object's first material of that kind, since others share the original.</summary>
    private static void Paint(SceneObject?[] objects, string materialName, Action<Material> paint)
    {
        // An object may be listed more than once, and Distinct keeps it from being copied and
        // painted again.
        foreach (var item in objects.Distinct())
        {
            if (!item.Exists() || item.Get<Visual>() is var visual && !visual.Exists())
                continue;

            Material[] materials = [.. visual.Materials];
            // The name only has to contain the text, so a material whose name has something added
            // to it still matches.
            var index = System.Array.FindIndex(materials, material => material.Name.Contains(materialName, StringComparison.Ordinal));
            if (index < 0)
                continue;

            paint(materials[index] = materials[index].Copy());
            // The array is a local copy of the visual's list, so the painted material shows only
            // once the array is handed back.
            visual.Wear(materials);
        }
    }
}
