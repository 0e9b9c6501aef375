/*
 * Looks up classes and realms and keeps the preview figures made for them. There are two stores:
 * one figure for each class, by its position in the class list, and one for each character, by its
 * number. Callers test whether a figure exists, create it if not and fetch it later; a character
 * without a figure of its own is shown by that of its class. Creation builds temporary character
 * data, dresses it and hands it to CharacterManager.
 */
using Engine;

/// <summary>The classes of each realm, and the figures that stand for classes and characters. Their owner destroys the figures.</summary>
public sealed class Model
{
    public const int MAX_ACTIVE_SKILL_COUNT = 5, MAX_AWALEM_SKILL_COUNT = 3, MAX_AWALEM_ATTACK_SKILL_COUNT = 3;

    /// <summary>In place of a character's number: the class alone is meant.</summary>
    public const long NoCharacter = -1;

    private readonly List<CharacterDataRecord> m_characterDatas = CharacterDataTable.instance.GetAll();
    /// <summary>
    /// The order matters: GetRealmCharacterDatas takes the realm's number less one as the position
    /// here.
    /// </summary>
    private readonly RealmInfo[] m_realmInfos = [new((int)E_REALM.TARSK), new((int)E_REALM.HOLLIN)];
    private readonly Dictionary<long, CharacterObject> m_characterPreviews = [];
    /// <summary>
    /// Runs parallel to m_characterDatas: the same position means the same class. The list must
    /// therefore not be reordered or resized.
    /// </summary>
    private readonly CharacterObject?[] m_classPreviews;

    public Model() => m_classPreviews = new CharacterObject?[m_characterDatas.Count];

    public Dictionary<int, MovieSceneResouce> MovieSceneResources { get; } = [];

    /// <summary>
    /// This and the arrays below have a fixed length and start with zeros; this class does not fill
    /// them.
    /// </summary>
    public int[] SelectedCharacters_SkillIndexList { get; } = new int[MAX_ACTIVE_SKILL_COUNT];
    public int[] SelectedCharacters_SkillLevelIndexList { get; } = new int[MAX_ACTIVE_SKILL_COUNT];
    public int[] SelectedCharacters_AwakenSkillIndexList { get; } = new int[MAX_AWALEM_SKILL_COUNT];
    public int[] SelectedCharacters_AwakenSkillLevelIndexList { get; } = new int[MAX_AWALEM_SKILL_COUNT];
    public int[] SelectedCharacters_AwakenAttackSkillIndexList { get; } = new int[MAX_AWALEM_ATTACK_SKILL_COUNT];
    public int[] SelectedCharacters_AwakenAttackSkillLevelIndexList { get; } = new int[MAX_AWALEM_ATTACK_SKILL_COUNT];

    /// <summary>
    /// Realm 1 reads entry 0 and realm 2 entry 1. Realm 0 or 3 lies outside and gives null.
    /// </summary>
    public Dictionary<int, CharacterDataRecord>? GetRealmCharacterDatas(int realm) => m_realmInfos.ElementAtOrDefault(realm - 1)?.m_characterDatas;

    /// <summary>
    /// Searches by the realm's ID and gives its position, or -1 if there is none.
    /// </summary>
    public int IndexAtRealmIndex(int realmIndex) => Array.FindIndex(m_realmInfos, info => info.m_realmData?.ID == realmIndex);

    /// <summary>
    /// Takes a realm's ID, not a position. An unknown ID becomes -1, which is outside the array and
    /// gives null.
    /// </summary>
    public RealmData? GetRealmDataAtIndex(int realmIndex) => m_realmInfos.ElementAtOrDefault(IndexAtRealmIndex(realmIndex))?.m_realmData;

    /// <summary>
    /// Turns a class's Index into its position in the list, which is also its place among the class
    /// figures; -1 if unknown.
    /// </summary>
    public int IndexAtCharacterIndex(int characterIndex) => m_characterDatas.FindIndex(record => record.Index == characterIndex);

    public int GetCharacterObjectArrayIndex(int characterIndex) => IndexAtCharacterIndex(characterIndex);

    /// <summary>
    /// Takes the class's Index despite the name, unlike GetCharacterObjectAtArrayIndex, which takes
    /// a position.
    /// </summary>
    public CharacterDataRecord? GetCharacterObjectDataAtIndex(int characterIndex) => m_characterDatas.Find(record => record.Index == characterIndex);

    /// <summary>
    /// A position out of range, such as the -1 of an unknown class, gives null, as does a class
    /// without a figure.
    /// </summary>
    public CharacterObject? GetCharacterObjectAtArrayIndex(int arrayIndex) => m_classPreviews.ElementAtOrDefault(arrayIndex);

    /// <summary>The character's figure, else that of its class.</summary>
    public CharacterObject? GetCharacterObject(int characterIndex, long characterNumber) =>
        m_characterPreviews.TryGetValue(characterNumber, out var figure) ? figure : GetCharacterObjectAtArrayIndex(IndexAtCharacterIndex(characterIndex));

    /// <summary>All figures but the one named; a class without one is listed as null.</summary>
    public List<CharacterObject?> GetExcludeCharacterObjects(int excludeCharacterIndex, long excludeCharacterNumber) =>
    [
        .. m_characterPreviews.Where(preview => preview.Key != excludeCharacterNumber).Select(preview => preview.Value),
        .. m_classPreviews.Where((_, i) => excludeCharacterNumber != NoCharacter || m_characterDatas[i].Index != excludeCharacterIndex),
    ];

    /// <summary>
    /// An unknown class gives false, whatever the number. Without charData the class's figure is
    /// meant and must still exist; with it, an entry under the character's number is enough.
    /// </summary>
    public bool IsPreviewCharacterCreated(CharacterObjectData? charData, int characterIndex, long characterNumber) =>
        IndexAtCharacterIndex(characterIndex) is >= 0 and var position
        && (charData is null ? m_classPreviews[position].Exists() : m_characterPreviews.ContainsKey(characterNumber));

    /// <summary>Null when the class has its figure already.</summary>
    public CharacterObject? CreatePreviewCharacterFromIndex(int characterIndex, bool isAwakenPreview) =>
        IndexAtCharacterIndex(characterIndex) is >= 0 and var position && !m_classPreviews[position].Exists()
            ? m_classPreviews[position] = CreatePreviewCharacter(m_characterDatas[position], NoCharacter, isAwakenPreview)
            : null;

    /// <summary>A figure of the class that looks like the character, if there is one of that number. It is not kept here.</summary>
    public static CharacterObject? CreatePreviewCharacter(CharacterDataRecord record, long characterNumber, bool isAwakenPreview)
    {
        var data = new CharacterObjectData();
        // The class's table data comes first; the looks are put on top of it.
        data.SetTableData(record);
        // NoCharacter is passed for a plain class figure, which then gets the class's default
        // look.
        if (CharacterManager.instance.GetCharacterObjectDataByCharacterNumber(characterNumber) is { } character)
            data.CopyLooks(character);
        else
            DressAsClass(data, record);
        // Comes after the looks are copied, because copying also takes over the character's own
        // setting; the head slot is shown here even if the player hides it.
        data.Equipments.Items.IsHeadVisible = true;
        return CreateFigure(data, isAwakenPreview);
    }

    /// <summary>Null when the character has its figure already.</summary>
    public CharacterObject? CreatePreviewCharacter(CharacterObjectData data, bool isAwakenPreview) =>
        !m_characterPreviews.ContainsKey(data.CharacterNumber) && CreateFigure(data, isAwakenPreview) is var figure && figure.Exists()
            ? m_characterPreviews[data.CharacterNumber] = figure
            : null;

    /// <summary>
    /// Gives the class's preview equipment, its first face and hair in the default order, and the
    /// colours from its record.
    /// </summary>
    private static void DressAsClass(CharacterObjectData data, CharacterDataRecord record)
    {
        UI_CharacterCreate.Equip(data, CharacterPreviewDataTable.instance.GetItem(record.RefPreviewIndex));
        foreach (var form in (ReadOnlySpan<E_CHARACTER_FORM>)[E_CHARACTER_FORM.FACE, E_CHARACTER_FORM.HAIR])
            data.SetForm(form, CustomizeDataTable.instance.GetFormDefaultOrder(record.Index, form));
        data.SetForm(E_CHARACTER_FORM.HAIR_COLOR, (ushort)record.RefHairColorIndex);
        data.SetForm(E_CHARACTER_FORM.SKIN_COLOR, (ushort)record.RefSkinColorIndex);
        data.SetForm(E_CHARACTER_FORM.EYE_COLOR, (ushort)record.RefEyeColorIndex);
    }

    /// <summary>
    /// Both kinds of figure are made here, so they differ only in their data and in the type chosen
    /// by isAwakenPreview.
    /// </summary>
    private static CharacterObject? CreateFigure(CharacterObjectData data, bool isAwakenPreview) => CharacterManager.instance.CreateCharacter(
        data, isAwakenPreview ? CharacterTypes.AwakenSkillAnimationView : CharacterTypes.SkillAnimationView, highQualityModel: true, loadPartyObj: false);

    /// <summary>A realm and its classes.</summary>
    public sealed class RealmInfo(int realm)
    {
        public RealmData? m_realmData { get; } = RealmDataTable.instance.GetAll().Find(row => row.ID == realm);
        /// <summary>
        /// Keyed by the class's Index, which must be unique within the realm, as ToDictionary
        /// throws on a duplicate.
        /// </summary>
        public Dictionary<int, CharacterDataRecord> m_characterDatas { get; } = CharacterDataTable.instance.GetItemsAtRealmIndex(realm).ToDictionary(record => record.Index);
    }
}
