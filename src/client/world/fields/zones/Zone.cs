public partial class Zone : BObject;
