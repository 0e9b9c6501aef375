/// <summary>Tells the chapters of the story.</summary>
public partial class StoryManager : Singleton<StoryManager>
{
    public void Initialize() { }

    public void Clear() { }
}

/// <summary>Story chapters to watch.</summary>
public partial class StoryIndicatorInformation() : IndicatorInformation(IndicatorTarget.Story, E_CONTENT_TYPE.STORY);

/// <summary>The stories, to be read and seen again.</summary>
public partial class UIPage_Story : UIPageBase;
