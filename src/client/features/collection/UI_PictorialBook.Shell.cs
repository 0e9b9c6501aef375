public partial class UIPage_AttributeCollection : UIPage_NotReady;
