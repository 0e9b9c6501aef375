/*
 * Supplies small screens, popups and pages for the UI tests, some with one behaviour to provoke,
 * such as closing during creation, passing on the back button or throwing on close.
 */
using Engine;

namespace Tests.UI;

// Screens and pages as features write them; they have no files, so they get plain templates.

public sealed class UI_TestBag : UIBase
{
    public Label m_Weight;
}

public sealed class UI_TestSkills : UIBase;

/// <summary>Closes while it is being made.</summary>
public sealed class UI_TestStillborn : UIBase
{
    public override void OnAwake() => Close();
}

public sealed class UI_TestPopup : UIPopup
{
    /// <summary>
    /// Static, so entries outlive a test and its screens until something clears the list.
    /// </summary>
    public static List<UI_TestPopup> Asked { get; } = [];

    public bool PassesOn { get; set; }

    /// <summary>
    /// Returns true when the popup used up the button by closing, and false when the press should
    /// travel on.
    /// </summary>
    public override bool OnDownBackButton()
    {
        Asked.Add(this);
        if (!PassesOn)
            Close();
        return !PassesOn;
    }
}

public sealed class UIPage_TestField : UIPageBase
{
    public override bool BackCulling => false;
    public override bool ShowTopBar => false;
}

public sealed class UIPage_TestBag : UIPageBase
{
    public bool FailsToClose { get; set; }

    protected override void OnOpen()
    {
        base.OnOpen();
        LoadUI<UI_TestBag>();
    }

    protected override void OnClose()
    {
        // The base closes first, so the exception leaves only after its work is done.
        base.OnClose();
        if (FailsToClose)
            throw new InvalidOperationException("a fault of the bag");
    }
}

/// <summary>Appears with its screen.</summary>
[UIPageBase.ShortcutView(ShortcutTypes.Exit)]
public sealed class UIPage_TestSkills : UIPageBase
{
    /// <summary>
    /// The base opening waits for the loaded screen, so the page does not appear before it.
    /// </summary>
    protected override void OnOpen() => LoadUILocked<UI_TestSkills>(nameof(UI_TestSkills), (_, _) => base.OnOpen());
}
