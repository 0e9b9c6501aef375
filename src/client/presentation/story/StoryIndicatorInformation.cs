/// <summary>Story chapters to watch.</summary>
public partial class StoryIndicatorInformation() : IndicatorInformation(IndicatorTarget.Story, E_CONTENT_TYPE.STORY);
