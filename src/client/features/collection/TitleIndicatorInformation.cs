/// <summary>New titles.</summary>
public partial class TitleIndicatorInformation() : IndicatorInformation(IndicatorTarget.Title, E_CONTENT_TYPE.CHAR_TITLE);
