
/// The web view with what the plain bridge leaves out.
class MainViewController: CAPBridgeViewController {
    override func capacitorDidLoad() {
        // A swipe from the edge goes back, as everywhere on an iPhone.
        webView?.allowsBackForwardNavigationGestures = true
        keepStoreOutOfBackups()
    }

    /// The web view's own store knows who is signed in. Backups of the phone take the app's copy of the records instead.
    private func keepStoreOutOfBackups() {
        guard let library = FileManager.default.urls(for: .libraryDirectory, in: .userDomainMask).first else { return }
        var store = library.appendingPathComponent("WebKit", isDirectory: true)
        try? FileManager.default.createDirectory(at: store, withIntermediateDirectories: true)
        var values = URLResourceValues()
        values.isExcludedFromBackup = true
        try? store.setResourceValues(values)
    }
}
