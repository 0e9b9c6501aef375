/*
 * Shows the active preset's name on the play screen and lets the player switch presets. The panel
 * is either folded or unfolded; a click on a preset folds it and hands the index to PresetHandler,
 * whose events then redraw the name and the row. Whether switching is allowed depends on the scene
 * and is settled once, at creation.
 */
using System.Numerics;
using Engine;

/// <summary>The active preset on the play screen. A click unfolds a button for each preset.</summary>
public sealed class UI_PresetInGame : BComponent, ISmallPanel
{
    /// <summary>
    /// Read once in WhenCreated, which must come before WhenEnabled uses it for the lock.
    /// </summary>
    private bool m_CanChangePreset;

    public SceneObject m_NormalModeObject, m_SelectModeObject, m_LockModeObject;
    public Label m_SelectedPresetNameText;
    public SceneObject[] m_PresetButtonObject = [];
    public Label[] m_PresetNames = [];
    public Box m_SelectedPresetTransform;

    public void OnClickNormalModeButton()
    {
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_38))
            return;
        if (m_CanChangePreset)
            SetSelectMode(true);
        else
            UIManager.instance.GetOrNew<UI_Alarm_Message>().AddMessage(TextEnum.UI_PRESET_MSG_03.Text(), true);
    }

    public void OnClickPresetButton(int index)
    {
        SetSelectMode(false);
        PresetHandler.ChangePresetIndex(index, forceChange: false);
    }

    /// <summary>
    /// Tells the caller whether there was anything to fold. The state is read before it is changed,
    /// or the answer would be false each time.
    /// </summary>
    public bool FoldPanel()
    {
        var wasOpen = m_SelectModeObject.Active;
        SetSelectMode(false);
        return wasOpen;
    }

    protected override void WhenCreated()
    {
        m_CanChangePreset = SceneManager.instance.CurrentScene is { CanChangePreset: true };
        // Bound for the object's life and not just while shown, because the handler itself hides
        // the object and must be able to bring it back.
        WhileAlive.Bind(UserDataStorage.ContentLimitInfo, (limits, _) => SetActiveObject(PresetHandler.IsOffered(limits)));
    }

    protected override void WhenEnabled()
    {
        m_LockModeObject.Active = !m_CanChangePreset;
        WhileShown.Add(PresetHandler.OnPresetCountUpdated, _ => UpdateView());
        WhileShown.Add(PresetHandler.OnPresetIndexUpdated, _ => UpdateView());
        WhileShown.Add(PresetHandler.OnPresetNamesUpdated, UpdateView);
        UpdateView();
    }

    /// <summary>
    /// Keeps exactly one of the two objects active.
    /// </summary>
    private void SetSelectMode(bool selecting) => (m_NormalModeObject.Active, m_SelectModeObject.Active) = (!selecting, selecting);

    private void UpdateView()
    {
        m_SelectedPresetNameText.Text = PresetHandler.CurrentPresetString;
        // Needs a name label for each button. With three presets, buttons 0 to 2 are shown and the
        // rest hidden.
        foreach (var (index, button) in m_PresetButtonObject.Index())
            (button.Active, m_PresetNames[index].Text) = (index < PresetHandler.CurrentPresetCount, PresetHandler.GetPresetName(index, needShort: true));
        // An index without a button leaves the order and the marker as they were.
        if (m_PresetButtonObject.ElementAtOrDefault(PresetHandler.CurrentPresetIndex) is var active && !active.Exists())
            return;

        // The row unfolds to the left of the pointer, which then rests on the one in use.
        active.MoveLast();
        // The marker becomes a child of the active button, so it follows that button when the row
        // is laid out; the zero offset drops its place under the former parent.
        m_SelectedPresetTransform.Owner.SetParent(active);
        m_SelectedPresetTransform.Place = Vector2.Zero;
    }
}
