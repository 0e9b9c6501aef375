/*
 * Shows one tab for each class after the base class in a character's line-up, and a description
 * that opens and closes on a click. SetCharacterIndex loads the line-up, closes the description
 * and locks the tabs without a class; it runs on creation and again after each awakening. A click,
 * on a locked tab too, ends in UI_Tab_OnButtonClick, which finds the class through ClassOf and
 * shows its text from the awakening table.
 */
using Engine;

/// <summary>A tab for each grade of awakening. None is ever selected: a click tells what that grade adds to the stats.</summary>
public sealed class UI_AwakenAddStatusTab : UI_Tab
{
    private const int INVALID_INDEX = -1;

    /// <summary>
    /// Empty until SetCharacterIndex has run, which WhenCreated uses to see whether a class was set
    /// already.
    /// </summary>
    private IReadOnlyList<int> m_CharIndexLineUp = [];
    /// <summary>
    /// The tab clicked last, kept only to tell a second click on it from a click on another.
    /// </summary>
    private int m_lastSelectIndex = INVALID_INDEX;

    /// <summary>
    /// Its Owner is what is shown and hidden. It must be assigned before SetCharacterIndex or a
    /// click.
    /// </summary>
    public Button m_DescriptionButton;
    public Label m_Description;

    public void SetCharacterIndex(int characterIndex)
    {
        (m_CharIndexLineUp, m_lastSelectIndex) = (CharacterDataTable.instance.GetCharacterIndexLineUp(characterIndex), INVALID_INDEX);
        // The text belongs to the old line-up, so it must not stay open over the new one.
        HideDescription();
        foreach (var (tab, node) in TabNodes.Index())
            node!.IsLock = ClassOf(tab) is null;
    }

    /// <summary>
    /// Leaves m_lastSelectIndex alone: a click on the same tab then finds the description inactive
    /// and opens it again.
    /// </summary>
    public void HideDescription() => m_DescriptionButton.Owner.Active = false;

    public override void UI_Tab_OnButtonClick(UI_TabNode obj)
    {
        LatePresses.TakeAsOne();
        var tab = System.Array.IndexOf(TabNodes, obj);
        // Another tab opens the description or keeps it open; the same tab toggles it. Clicks on
        // 1, 1, 1, 2 give open, closed, open, open. The line must come before m_lastSelectIndex is
        // updated, or each click would count as a repeat.
        m_DescriptionButton.Owner.Active = tab != m_lastSelectIndex || !m_DescriptionButton.Owner.Active;
        m_lastSelectIndex = tab;
        // A class without a row in the awakening table gives an empty text; a tab without a class
        // says that it is not available.
        m_Description.Text = ClassOf(tab) is { } awakened
            ? CharacterAwakenDataTable.instance.GetItemFromPool(awakened)?.AddStatusText ?? ""
            : TextEnum.AWAKEN_STATUS_MSG_Disable.Text();
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // Locked tabs report clicks through a list of their own; without this they could not
        // explain themselves.
        foreach (var node in TabNodes)
            node!.OnButtonClick_Lock.Add(UI_Tab_OnButtonClick);
        WhileAlive.Add(PacketFlow_Awaken.On_SC_ChracterAwaken, SetCharacterIndex);
        // Skipped when SetCharacterIndex was called earlier, so that the selected character does
        // not replace the class asked for.
        if (m_CharIndexLineUp.Count == 0 && CharacterManager.instance.Exists() && CharacterManager.instance.GetSelectedCharacterObjectData() is { } character)
            SetCharacterIndex(character.CharacterTableIndex);
    }

    /// <summary>The line-up begins with the base class.</summary>
    private int? ClassOf(int tab) => tab + 1 < m_CharIndexLineUp.Count ? m_CharIndexLineUp[tab + 1] : null;
}
