using Engine;

/// <summary>What a listener of <see cref="UI_ToggleButton.Click"/> may refuse.</summary>
public sealed class ToggleClickEventArgs(bool willChecked)
{
    /// <summary>What the click would make of it.</summary>
    public bool WillChecked { get; } = willChecked;

    /// <summary>Set it to leave the button as it is.</summary>
    public bool Cancel { get; set; }
}

[Record]
public struct ChangeColorElement()
{
    public Graphic? m_Target;
    public Color m_On = Color.White;
    public Color m_Off = Color.White;
}

[Record]
public struct ChangeSpriteElement
{
    public Image? m_Target;
    public Sprite? m_On;
    public Sprite? m_Off;
}

[Record]
public struct ChangeObjectElement
{
    public SceneObject? m_On;
    public SceneObject? m_Off;
}

/// <summary>Makes a button one with two states, which its listener may refuse. It shows them by colours, sprites and objects.</summary>
[Addition]
public class UI_ToggleButton : BComponent
{
    public Signal<ToggleClickEventArgs> Click = new();
    public Button m_Button;
    public ChangeColorElement[] m_ChangeColorElements = [];
    public ChangeSpriteElement[] m_ChangeSpriteElements = [];
    public ChangeObjectElement[] m_ChangeObjectElements = [];
    public bool m_Checked;

    /// <summary>Setting it tells nobody.</summary>
    public bool Checked
    {
        get => m_Checked;
        set
        {
            if (m_Checked == value)
                return;

            m_Checked = value;
            UpdateView();
        }
    }

    public void UpdateView()
    {
        foreach (var element in m_ChangeColorElements)
            element.m_Target.Paint(m_Checked ? element.m_On : element.m_Off);
        foreach (var element in m_ChangeSpriteElements)
        {
            if (element.m_Target.Exists())
                element.m_Target.Sprite = m_Checked ? element.m_On : element.m_Off;
        }
        foreach (var element in m_ChangeObjectElements)
        {
            element.m_On.ShowIf(m_Checked);
            element.m_Off.ShowIf(!m_Checked);
        }
    }

    protected override void WhenCreated() => UpdateView();

    protected override void WhenEnabled() => m_Button.OnClick.Add(OnClick);

    protected override void WhenDisabled() => m_Button.OnClick.Clear();

    private void OnClick()
    {
        LatePresses.TakeAsOne();
        var args = new ToggleClickEventArgs(!m_Checked);
        Click.Raise(args);
        if (!args.Cancel)
            Checked = args.WillChecked;
    }
}
