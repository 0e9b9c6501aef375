/*
 * Lets the player rename presets, with a row for each: an editable name if the preset is owned,
 * else a button to buy it. A row cleans and shortens what is typed, updates its preview and passes
 * a changed name to PresetHandler at once. The popup only notes that names were updated while it
 * was open, and on closing has them written once.
 */
using Engine;

/// <summary>The names of the presets. They change as they are typed, and are saved when it closes.</summary>
public sealed class UI_PresetRename_Popup : UIPopup
{
    /// <summary>
    /// Cleared whenever the popup is shown, so a close without a rename writes nothing.
    /// </summary>
    private bool _NameChanged;

    public UI_PresetRenameNode[] _PresetRenameNodes = [];

    public override void Open() => SetCurrentPresetCount(PresetHandler.CurrentPresetCount);

    public void SetCurrentPresetCount(int count)
    {
        // Rows from the count on offer the purchase: with three presets, rows 0 to 2 can be edited
        // and row 3 is the first to buy. It runs again when the count changes, so a bought preset
        // becomes editable in place.
        foreach (var (index, node) in _PresetRenameNodes.Index())
            node.SetPresetIndex(index, buy: index >= count);
    }

    public void OnClickCancel() => Close();

    public override void Close()
    {
        // The back key leaves a field without ending its editing.
        Array.ForEach(_PresetRenameNodes, static node => node.OnValueEnd());
        // Tested after the fields have ended their editing, because an empty field receives its
        // default name there, which is a change like any other.
        if (_NameChanged)
            PresetHandler.WritePresetCharInfo();
        base.Close();
    }

    protected override void WhenEnabled()
    {
        _NameChanged = false;
        WhileShown.Add(PresetHandler.OnPresetCountUpdated, SetCurrentPresetCount);
        WhileShown.Add(PresetHandler.OnPresetNamesUpdated, () => _NameChanged = true);
    }
}

/// <summary>One preset's name, with how its tab looked before and looks now; or the button that buys the preset.</summary>
public sealed class UI_PresetRenameNode : BComponent
{
    private int m_presetIndex;

    /// <summary>The last input that was accepted.</summary>
    private string m_inputFieldText = "";

    public SceneObject m_editGroup, m_buyGroup;
    public SceneObject m_preNormalIcon, m_preSelectIcon, m_curNormalIcon, m_curSelectIcon;
    public Label m_preNormalText, m_preSelectText, m_curNormalText, m_curSelectText;
    public TextInput m_editInputField;
    public int m_nameMaxCount = 6;

    public void SetPresetIndex(int index, bool buy)
    {
        (m_editGroup.Active, m_buyGroup.Active) = (!buy, buy);
        // A row for sale keeps its old texts and index; they are hidden and OnValueEnd skips such
        // rows.
        if (buy)
            return;

        m_presetIndex = index;
        // Passing edit also sets the accepted input, so a name filled in by the code is not taken
        // for a change by the player.
        ApplyPresetName(PresetHandler.GetPresetName(index, needShort: false), edit: true, pre: true, cur: true);
        m_preSelectIcon.Active = m_curSelectIcon.Active = index == PresetHandler.CurrentPresetIndex;
        m_preNormalIcon.Active = m_curNormalIcon.Active = index != PresetHandler.CurrentPresetIndex;
    }

    public void ApplyPresetName(string str, bool edit, bool pre, bool cur)
    {
        if (edit)
            m_editInputField.Text = m_inputFieldText = str;
        if (pre)
            m_preNormalText.Text = m_preSelectText.Text = PresetHandler.Shorten(str);
        if (cur)
            m_curNormalText.Text = m_curSelectText.Text = PresetHandler.Shorten(str);
    }

    public void OnValueChanged()
    {
        // Forbidden characters go first and the length is cut afterwards, so they do not use up
        // the limit. With a limit of 6, "abcdefgh" becomes "abcdef".
        var allowed = ForbiddenKeywordHelper.WithoutForbiddenUnicode(m_editInputField.Text);
        var name = allowed[..Math.Min(allowed.Length, m_nameMaxCount)];
        // Must be compared before the next line overwrites the accepted input.
        var hasChanged = name != m_inputFieldText;
        // The field is rewritten only if cleaning altered its text. The accepted input is stored
        // first, so a change event raised by that write finds an equal name and stops.
        ApplyPresetName(m_inputFieldText = name, edit: name != m_editInputField.Text, pre: false, cur: true);
        if (!hasChanged)
            return;

        PresetHandler.SetPresetName(m_presetIndex, name);
        PresetHandler.SetPresetNames();
    }

    public void OnValueEnd()
    {
        // Only a visible, empty field needs a name. An empty name is accepted while typing and
        // replaced here by the default one.
        if (!m_editGroup.Active || m_editInputField.Text.Length > 0)
            return;

        m_editInputField.Text = PresetHandler.GetPresetDefaultName(m_presetIndex);
        OnValueChanged();
    }

    public void OnClickBuyPreset() => UI_PresetTab.BuyPreset();
}
