/// <summary>The item encyclopedia: its groups, tab and filter.</summary>
public partial class WikiItemInformation;
