public partial class UIPage_DimensionRaid : UIPage_NotReady;
