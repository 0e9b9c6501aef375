/// <summary>Making and choosing characters.</summary>
public partial class UIPage_CreateCharacter : UIPageBase;
