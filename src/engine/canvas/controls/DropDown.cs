namespace Engine;

/// <summary>One line of an opened <see cref="DropDown"/>. The list's template holds one; the others are copies of it.</summary>
public class DropDownItem : Button
{
    [Optional] public Label? Label;

    /// <summary>Seen on the chosen one.</summary>
    [Optional] public Graphic? Mark;

    public int Index { get; internal set; }
}

/// <summary>Shows the chosen option and, pressed, a list of all.</summary>
public class DropDown : Control, IClickTarget
{
    private const int OnTop = 30000;

    private SceneObject? list;
    private SceneObject? curtain;
    private int value;

    public Signal<int> OnChange = new();
    public List<string> Options = [];
    [Optional] public Label? Caption;

    /// <summary>The template of the list: an inactive object with a <see cref="DropDownItem"/> somewhere below.</summary>
    public SceneObject? List;

    /// <summary>Index of the chosen option.</summary>
    [Stored]
    public int Value
    {
        get => value;
        set => Set(value);
    }

    public bool IsOpen => list.Exists();

    /// <param name="notify">Without it nobody is told.</param>
    public void Set(int wanted, bool notify = true)
    {
        if (MayNotify)
            wanted = Math.Clamp(wanted, 0, Math.Max(0, Options.Count - 1));
        if (value == wanted)
            return;

        value = wanted;
        ShowCaption();
        if (notify && MayNotify)
            OnChange.Raise(value);
    }

    /// <summary>Writes the chosen option anew, after the options changed.</summary>
    public void ShowCaption()
    {
        if (Caption.Exists())
            Caption.Text = value < Options.Count ? Options[value] : "";
    }

    public void Open()
    {
        if (IsOpen || !List.Exists() || Options.Count == 0)
            return;

        list = CreateList(List);
        list.Active = true;
        if (list.Get<Canvas>() is var canvas && canvas.Exists())
            curtain = CreateCurtain(canvas);
    }

    public void Close()
    {
        if (list.Exists())
            list.Destroy();
        if (curtain.Exists())
            curtain.Destroy();
        list = curtain = null;
    }

    public virtual void WhenClicked(Pointer pointer)
    {
        if (IsUsable)
            Open();
    }

    protected internal override void WhenEnabled()
    {
        base.WhenEnabled();
        ShowCaption();
    }

    protected internal override void WhenDisabled()
    {
        base.WhenDisabled();
        Close();
    }

    /// <summary>Builds the opened list, still inactive. Its canvas decides the layer in which it lies.</summary>
    protected virtual SceneObject CreateList(SceneObject template)
    {
        var made = template.Copy(template.Parent);
        var canvas = made.Get<Canvas>();
        if (!canvas.Exists())
            canvas = made.Add<Canvas>();
        (canvas.Layer, canvas.Order) = (SortingLayers.Names[^1], OnTop);
        var first = made.GetBelow<DropDownItem>(inactiveToo: true);
        if (!first.Exists())
            return made;

        for (var i = 0; i < Options.Count; i++)
        {
            var item = i == 0 ? first : first.Owner.Copy(first.Owner.Parent).Get<DropDownItem>()!;
            SetUp(item, i);
        }
        return made;
    }

    private void SetUp(DropDownItem item, int index)
    {
        item.Index = index;
        if (item.Label.Exists())
            item.Label.Text = Options[index];
        if (item.Mark.Exists())
            item.Mark.Enabled = index == value;
        item.OnClick.Add(() =>
        {
            Close();
            Value = index;
        });
    }

    /// <summary>Covers the screen behind the list; a press on it closes the list.</summary>
    private SceneObject? CreateCurtain(Canvas over)
    {
        var root = Canvas.RootOf(Owner);
        if (!root.Exists())
            return null;

        var made = new SceneObject("Curtain", root.Owner);
        made.Add<Box>().Cover();
        made.Add<HitArea>();
        var canvas = made.Add<Canvas>();
        (canvas.Layer, canvas.Order) = (over.Layer, over.Order - 1);
        made.Add<PointerTriggers>().OnPress.Add(_ => Close());
        return made;
    }
}
