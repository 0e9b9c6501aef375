using Engine;

/// <summary>Shows which entry of a small list is chosen. The entries are <see cref="DropdownItemBtn"/>s.</summary>
public class DropdownBtn : BComponent
{
    public Label m_Text;

    /// <summary>Its children are the entries.</summary>
    public SceneObject m_panel;
    public Signal OnSelected = new();

    public void SetSelectedString(string btnString)
    {
        m_Text.Text = btnString;
        OnSelected.Raise();
    }

    public string GetSelectedString() => m_Text.Text;

    public void InitByFirstItem()
    {
        if (m_panel.Children.Count > 0 && m_panel.Children[0].Get<DropdownItemBtn>() is var first && first.Exists())
            SetSelectedString(first.GetBtnString());
    }
}

/// <summary>An entry in the list of a <see cref="DropdownBtn"/>.</summary>
public class DropdownItemBtn : BComponent
{
    public Label m_text;
    [Optional] public DropdownBtn? m_dropdownBtn;

    public void SetDropDownBtn(DropdownBtn menuBtn, string btnString)
    {
        m_dropdownBtn = menuBtn;
        m_text.Text = btnString;
    }

    public string GetBtnString() => m_text.Text;

    public void OnClickBtn()
    {
        if (m_dropdownBtn.Exists())
            m_dropdownBtn.SetSelectedString(m_text.Text);
        Owner.Parent.ShowIf(false);
    }
}
