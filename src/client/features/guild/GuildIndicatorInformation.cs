/// <summary>Something to do in the guild.</summary>
public partial class GuildIndicatorInformation() : IndicatorInformation(IndicatorTarget.Guild, E_CONTENT_TYPE.GUILD);
