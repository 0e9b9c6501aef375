/*
 * Keeps the flags of one tab and mirrors each into its images and labels. The setters write field
 * and view together, so the two stay in step only when changes go through the properties. Locking
 * hides both state images, and unlocking replays the stored selection to bring the right one back.
 * A press is raised as one of two signals that carry the node itself. The node does not select
 * itself on a press, so whoever listens has to set IsSelected.
 */
using Engine;

/// <summary>A tab of a <see cref="UI_Tab"/>.</summary>
public class UI_TabNode : BComponent
{
    private bool m_IsSelected;
    private bool m_IsNew;
    private bool m_IsAttention;
    private bool m_IsHot;
    private bool m_locked;

    public Button m_Button;
    public Image m_ImageSelected;
    public Image m_ImageDeselected;
    [Optional] public Image? m_ImageLocked;
    [Optional] public Image? m_ImageNew;
    [Optional] public Image? m_ImageAttention;
    [Optional] public Image? m_ImageHot;
    [Optional] public Label? m_TextSelected;
    [Optional] public Label? m_TextDeselected;

    /// <summary>Seen in either state; its colour tells them apart.</summary>
    [Optional] public Label? m_Text;
    [Optional] public Label? m_lockText;
    public Color m_TextColorNormal = new(0.5f, 0.5f, 0.5f);
    public Color m_TextColorSelected = new(1, 0.55f, 0);
    public Signal<UI_TabNode> OnButtonClick = new();

    /// <summary>In place of <see cref="OnButtonClick"/> while it is locked.</summary>
    public Signal<UI_TabNode> OnButtonClick_Lock = new();

    public bool Interactable
    {
        get => m_Button.Interactable;
        set => m_Button.Interactable = value;
    }

    public bool IsSelected
    {
        get => m_IsSelected;
        set
        {
            m_IsSelected = value;
            m_ImageSelected.Owner.Active = value;
            m_ImageDeselected.Owner.Active = !value;
            // The button's target follows the image that is showing, since the other one has just
            // been made inactive.
            m_Button.Target = value ? m_ImageSelected : m_ImageDeselected;
            UpdateTextColor();
        }
    }

    public bool IsNew
    {
        get => m_IsNew;
        // The assignment inside the call yields the value, so the field is stored before the image
        // is switched.
        set => m_ImageNew.ShowIf(m_IsNew = value);
    }

    public bool IsAttention
    {
        get => m_IsAttention;
        set => m_ImageAttention.ShowIf(m_IsAttention = value);
    }

    public bool IsHot
    {
        get => m_IsHot;
        set => m_ImageHot.ShowIf(m_IsHot = value);
    }

    /// <summary>
    /// Unlocking assigns IsSelected its own stored value. This looks redundant, but the setter is
    /// what turns one of the two images back on after the lock hid both.
    /// </summary>
    public bool IsLock
    {
        get => m_locked;
        set
        {
            m_locked = value;
            if (value)
                m_ImageSelected.Owner.Active = m_ImageDeselected.Owner.Active = false;
            else
                IsSelected = m_IsSelected;
            m_ImageLocked.ShowIf(value);
        }
    }

    /// <summary>What opens the tab.</summary>
    public void SetLockText(string text) => m_lockText.Write(text);

    /// <summary>
    /// Both labels get the text, so a later change of selection needs no rewriting.
    /// </summary>
    public void SetTabText(string text)
    {
        m_TextSelected.Write(text);
        m_TextDeselected.Write(text);
    }

    public void SetTabNormalText(string text) => m_Text.Write(text);

    public void SetTextColor(Color normalTextColor, Color selectedTextColor)
    {
        (m_TextColorNormal, m_TextColorSelected) = (normalTextColor, selectedTextColor);
        // Repaints at once; otherwise the new colours would wait for the next change of selection.
        UpdateTextColor();
    }

    /// <summary>
    /// Paints only m_Text, the label shared by both states; m_TextSelected and m_TextDeselected
    /// keep their own colours.
    /// </summary>
    public void UpdateTextColor() => m_Text.Paint(m_IsSelected ? m_TextColorSelected : m_TextColorNormal);

    public void SetImageDeselectedColor(Color color) => m_ImageDeselected.Paint(color);

    protected override void WhenCreated() => m_Button.OnClick.Add(OnClick);

    protected override void WhenDestroyed() => m_Button.OnClick.Clear();

    /// <summary>
    /// The lock is read at the press, so locking or unlocking needs no rewiring of the button.
    /// </summary>
    private void OnClick() => (m_locked ? OnButtonClick_Lock : OnButtonClick).Raise(this);
}
