/*
 * Shows one realm's part of the list, either character slots or class buttons. Initialize has to
 * come first, as it sets m_parent and deals the classes out to the buttons; SwitchContent then
 * turns one of the two groups on, or neither. Clicks are passed to m_parent, which holds the
 * selection and calls back to refresh the marks.
 */
using Engine;

/// <summary>A realm's heading, the slots of its characters, and the classes that a new one can have.</summary>
public sealed class UI_CharacterCreate_RealmElement : UIBase
{
    private UI_CharacterCreate_Realm m_parent = null!;

    public E_REALM m_realm;

    /// <summary>Shown while a new character's class is chosen.</summary>
    public SceneObject m_characterSelectButton;
    public CharacterButton[] m_characterButtons = [];

    /// <summary>Shown while a character is chosen.</summary>
    public SceneObject m_characterSlotButton;
    [Rows(typeof(UI_CharacterCreate_Slot))] public UI_ScrollViewTemplate m_scrollView;

    public UserCreateStatus GetCreateInfo => m_parent.CreateInfo;
    public long SelectedCharacterNumber => m_parent.SelectedCharacterNumber;

    /// <summary>Those that the server has described: it does so shortly after it has selected the realm.</summary>
    public static List<CharacterUiOrderInfo> Characters =>
        UserDataStorage.AccountInfo.Value.SelectedRealm?.CharacterOrderInfos.FindAll(order => CharacterManager.instance.IsCharacteCreated(order.charNo)) ?? [];

    public void Initialize(UI_CharacterCreate_Realm parent)
    {
        m_parent = parent;
        // The cast holds because UpdateView_ScrollView gives the view nothing but
        // CharacterSlotData.
        m_scrollView.SetOnClickSlot((_, slot) => ((CharacterSlotData)slot!).Click());
        // Keeps only the classes that no other precedes, the roots; the rest are reached through
        // the tree on the right side.
        var classes = CharacterDataTable.instance.GetItemsAtRealmIndex((int)m_realm).Where(static record => record.PrecedeCharacterIndex == 0).ToArray();
        if (classes.Length == 0)
        {
            CrashReporter.instance.Log($"CharacterDataTable.GetAll().Count : {CharacterDataTable.instance.GetAll().Count}");
            UtilCode.ShowErrorAndGoIntro(TextEnum.MESSAGE_UI_CharacterCreate_01.Text("\n"));
        }
        // Buttons beyond the last class are given null. With no classes at all, that is every
        // button.
        for (var i = 0; i < m_characterButtons.Length; i++)
            m_characterButtons[i].Show(classes.ElementAtOrDefault(i));
    }

    /// <summary>
    /// A negative visible realm means no restriction, so every element is shown.
    /// </summary>
    public void ActiveOnOff() => Owner.Active = UIPage_CreateCharacter.VisibleRealmIndex is var realm && (realm < 0 || realm == (int)m_realm);

    public void SwitchContent(CHARACTER_CREATE_STATE state)
    {
        m_characterSlotButton.Active = state == CHARACTER_CREATE_STATE.Slot;
        m_characterSelectButton.Active = state == CHARACTER_CREATE_STATE.Select;
        if (state == CHARACTER_CREATE_STATE.Slot)
            UpdateView_ScrollView(resetScroll: true);
    }

    public void UpdateView_ScrollView(bool resetScroll)
    {
        var characters = Characters;
        // Makes at least MAX_SLOT_COUNT rows, and more if there are more characters, so none is
        // left out. Rows past the last character carry null and appear as empty places.
        m_scrollView.SetData(Enumerable.Range(0, Math.Max(characters.Count, UI_CharacterCreate.MAX_SLOT_COUNT)).Select(i => new CharacterSlotData(this, characters.ElementAtOrDefault(i))));
        if (resetScroll)
            m_scrollView.ScrollToTop();
    }

    public void SelectFirstSlotCharacter()
    {
        m_scrollView.ScrollToTop();
        // An empty list selects nothing; otherwise the first character goes the same way as a
        // click on its slot.
        if (Characters is [var first, ..])
            OnClick_SlotButton(first);
    }

    /// <summary>
    /// Redrawing is enough, with no new data: each CharacterSlotData works out IsSelected when it
    /// is read.
    /// </summary>
    public void UpdateSlotSelectObject() => m_scrollView.UpdateRect(true);

    /// <summary>Marks the class, or the one that it grew from.</summary>
    public void UpdateButtonSelected(int characterIndex)
    {
        var root = CharacterDataTable.instance.GetRootCharacterIndex(characterIndex);
        foreach (var button in m_characterButtons)
            button.OnOffSelected(root);
    }

    public void UpdateButtonImage(int characterIndex)
    {
        // The button carries the root's index, so an awakened class has to be traced back to its
        // root before comparing.
        var root = CharacterDataTable.instance.GetRootCharacterIndex(characterIndex);
        foreach (var button in m_characterButtons)
            button.SetLit(button.Index == root);
    }

    /// <summary>
    /// Null comes from an empty slot and is passed on as it is.
    /// </summary>
    public void OnClick_SlotButton(CharacterUiOrderInfo? character) => m_parent.SlotCharacterClick(character);

    /// <summary>
    /// The place counts within m_characterButtons, and the realm is this element's own, not the
    /// selected one.
    /// </summary>
    public void OnClick_CharacterButton(int place) => m_parent.CreateCharacterClick((int)m_realm, m_characterButtons[place].Index);

    public void OnClick_ChangeRealm() => m_parent.OnClick_ChangeRealm();
}
