/// <summary>The models that the encyclopedia shows.</summary>
public partial class WikiModelInformation;
