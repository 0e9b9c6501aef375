/// <summary>Leads from a notice or a button to the screen of a content.</summary>
public partial class LinkToContentsInfomation;
