public partial class UIPage_WingCollection : UIPageBase;

public partial class UIPage_Artifact : UIPageBase;

public partial class UIPage_Wiki : UIPageBase
{
    protected override void OnOpenEnd()
    {
        m_parent.BackTo();
        ContentLimitManager.ShowNotReady();
    }
}
